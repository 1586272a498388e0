// How a price is written in the store's currency.
#include <cmath>

#include "game/shop/IAPControler.h"

namespace {
// clang-format off
constexpr std::pair<std::string_view, std::string_view> Currencies[] = {
    {"AED", "د.إ.\u200f"}, {"AFN", "؋ "}, {"ALL", "Lek"}, {"AMD", "դր."}, {"ARS", "$"},
    {"AUD", "$"}, {"AZN", "man."}, {"BAM", "KM"}, {"BDT", "৳"}, {"BGN", "лв."},
    {"BHD", "د.ب.\u200f "}, {"BND", "$"}, {"BOB", "$b"}, {"BRL", "R$"}, {"BYR", "р."},
    {"BZD", "BZ$"}, {"CAD", "$"}, {"CHF", "fr."}, {"CLP", "$"}, {"CNY", "¥"},
    {"COP", "$"}, {"CRC", "₡"}, {"CSD", "Din."}, {"CZK", "Kč"}, {"DKK", "kr."},
    {"DOP", "RD$"}, {"DZD", "DZD"}, {"EEK", "kr"}, {"EGP", "ج.م.\u200f "}, {"ETB", "ETB"},
    {"EUR", "€"}, {"GBP", "£"}, {"GEL", "Lari"}, {"GTQ", "Q"}, {"HKD", "HK$"},
    {"HNL", "L."}, {"HRK", "kn"}, {"HUF", "Ft"}, {"IDR", "Rp"}, {"ILS", "₪"},
    {"INR", "₹"}, {"IQD", "د.ع.\u200f "}, {"IRR", "ريال "}, {"ISK", "kr."}, {"JMD", "J$"},
    {"JOD", "د.ا.\u200f "}, {"JPY", "¥"}, {"KES", "S"}, {"KGS", "сом"}, {"KHR", "៛"},
    {"KRW", "₩"}, {"KWD", "د.ك.\u200f "}, {"KZT", "Т"}, {"LAK", "₭"}, {"LBP", "ل.ل.\u200f "},
    {"LKR", "රු."}, {"LTL", "Lt"}, {"LVL", "Ls"}, {"LYD", "د.ل.\u200f "}, {"MAD", "د.م.\u200f "},
    {"MKD", "ден."}, {"MNT", "₮"}, {"MOP", "MOP"}, {"MVR", "ރ."}, {"MXN", "$"},
    {"MYR", "RM"}, {"NIO", "N"}, {"NOK", "kr"}, {"NPR", "रु"}, {"NZD", "$"},
    {"OMR", "ر.ع.\u200f "}, {"PAB", "B/."}, {"PEN", "S/."}, {"PHP", "PhP"}, {"PKR", "Rs"},
    {"PLN", "zł"}, {"PYG", "Gs"}, {"QAR", "ر.ق.\u200f "}, {"RON", "lei"}, {"RSD", "Din."},
    {"RUB", "р."}, {"RWF", "RWF"}, {"SAR", "ر.س.\u200f "}, {"SEK", "kr"}, {"SGD", "$"},
    {"SYP", "ل.س.\u200f "}, {"THB", "฿"}, {"TJS", "т.р."}, {"TMT", "m."}, {"TND", "د.ت.\u200f "},
    {"TRY", "TL"}, {"TTD", "TT$"}, {"TWD", "NT$"}, {"UAH", "₴"}, {"USD", "$"},
    {"UYU", "$U"}, {"UZS", "so'm"}, {"VEF", "Bs. F."}, {"VND", "₫"}, {"XOF", "XOF"},
    {"YER", "ر.ي.\u200f "}, {"ZAR", "R"}, {"ZWL", "Z$"},
};
// clang-format on
}  // namespace

std::string IAPControler::GetCurrencySymbol(std::string_view code) {
  // The comparison is exact, so a code must come in capitals to be found.
  for (const auto& [iso, symbol] : Currencies)
    if (iso == code) return std::string(symbol);
  // An unlisted code stands in for its own symbol, so "XYZ" at 5 reads "XYZ5".
  return std::string(code);
}

std::string IAPControler::PriceText(const Store::Product& product) {
  // Working in whole hundredths keeps binary remainders out of the text. 19.99 * 100 can land just
  // under 1999, and cutting it off instead of rounding would show 19.98.
  const long long cents = std::llround(product.price * 100);
  std::string number = Cat(cents / 100);
  // Goes from right to left, so an inserted comma never shifts the places still to come. For
  // "1234567" at runs 7, 4, 1 and gives "1,234,567"; stopping at 3 keeps "123" from getting a
  // comma in front.
  for (size_t at = number.size(); at > 3;) number.insert(at -= 3, ",");
  // A whole price shows no fraction. The two digits are written one by one so that a leading zero
  // stays: 1205 cents end in ".05".
  if (cents % 100) number += Cat(".", cents % 100 / 10, cents % 10);
  return GetCurrencySymbol(product.currency) + number;
}

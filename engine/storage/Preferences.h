#pragma once
// Small values kept by key from run to run. Once a write returns, killing the process cannot lose it.
// Main thread only.
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class Preferences {
 public:
  // Until a file is opened, values live in memory only.
  static void Open(const std::string& file);
  static void Close();
  // False while nothing reaches the file, because its folder can't be written or the disk is full. What
  // stands in it is read all the same, and what has changed since waits until a try succeeds.
  static bool AreKept();
  static void TryAgain();
  // Stands among the values when some were lost with a broken file, until somebody deletes it.
  static constexpr auto lossMark = "PREFERENCES_LOST";
  // Hears of each key that is new, for a program that keeps a list of them.
  static inline void (*onNewKey)(std::string_view key) = nullptr;

  static bool Has(std::string_view key);
  static void Delete(std::string_view key);
  static void DeleteAll();
  static std::vector<std::string> Keys(std::string_view prefix = {});  // sorted

  // Writing replaces a value of any kind.
  static void SetInt(std::string_view key, int value) { Set(key, value); }
  static void SetFloat(std::string_view key, double value) { Set(key, value); }
  static void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

  // The fallback is for a missing key and for a value that has no such form: a text is no number, a
  // number is no text. Int cuts a decimal value toward zero.
  static int Int(std::string_view key, int fallback = 0);
  static double Float(std::string_view key, double fallback = 0);
  static std::string Text(std::string_view key, std::string_view fallback = {});

  // A value as it is stored, to be put back later. Setting the empty one deletes the key.
  using Value = std::variant<std::monostate, int, double, std::string>;
  static Value Get(std::string_view key);
  static void Set(std::string_view key, Value value);

  // While one is in scope, writes reach the file together at its end, or not at all. They can be read at
  // once. An exception that leaves the scope takes them back. May stand within another one, which then
  // decides. Never hold one over a co_await.
  class Transaction {
   public:
    Transaction();
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

   private:
    int exceptions_;
    size_t undoFrom_;
  };
};

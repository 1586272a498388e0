#include "tools/levels/Shift.h"

#include <algorithm>

#include "engine/base/Text.h"

const Json& Upgrades::Row(int item, int rank) const {
  const Json& rows = table_[ToText((long long)item)];
  return rows[size_t(std::clamp(rank, 1, std::max(1, int(rows.Size()))) - 1)];
}

namespace {
constexpr double STEP = 0.05;       // seconds
constexpr double FIRST_WAIT = 1.5;  // until the first customer comes
constexpr double WALK = 2.2;        // from the door to the seat
constexpr double PAY = 1.7;         // from the last dish to leaving the seat
constexpr double WARNING = 0.75;    // share of the burn time after which a pan warns
constexpr int SEATS = 4;
constexpr int EXTRA_PATIENCE = 5;  // as written into the column "ExtraTime"

struct Customer {
  std::vector<int> wanted;  // indexes of dishes
  double seated = 0;        // when it sits, or will
  double patience = 0;
  double leaves = 0;  // when it is served: the moment its seat is free
  int tips = 0;
};

struct Pot {  // a pan or a machine
  int station = 0;
  bool busy = false, burnt = false;
  double time = 0;
};

struct Plate {
  int station = 0;
  bool full = false;
  unsigned parts = 0;  // one bit for each part put on top
};

class Kitchen {
 public:
  Kitchen(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks, const LevelPlan& plan,
          const std::vector<Order>& orders, const ShiftRules& rules)
      : restaurant_(restaurant), plan_(plan), orders_(orders), rules_(rules) {
    auto rankOf = [&](int item) {
      auto found = ranks.find(item);
      return found == ranks.end() ? 1 : found->second;
    };
    for (int i = 0; i < int(restaurant.stations.size()); i++) {
      const Station& station = restaurant.stations[size_t(i)];
      int rank = rankOf(station.item);
      const Json& row = upgrades.Row(station.item, rank);
      cook_.push_back(row["Index"].Number());
      burn_.push_back(row["TimeBurn"].Number());
      for (int n = 0; n < station.count[size_t(rank - 1)]; n++) pots_.push_back({i, !station.burns});
      if (!station.burns) continue;
      for (int n = 0; n < station.plates[size_t(rankOf(station.plateItem) - 1)]; n++) plates_.push_back({i});
    }
    for (const Dish& dish : restaurant.dishes) {
      int price = 0;
      for (int part : dish.parts) {
        int item = restaurant.parts[size_t(part)].item;
        price += upgrades.Row(item, rankOf(item))["Index"].Int();
      }
      prices_.push_back(price);
    }
  }

  ShiftResult Play() {
    double nextTap = 0;
    for (now_ = 0; now_ < 900; now_ += STEP) {
      Cook();
      Wait();
      Spawn();
      if (now_ >= nextTap && Act()) nextTap = now_ + rules_.tap;
      bool timeUp = plan_.seconds > 0 && now_ >= plan_.seconds;
      bool allGone = plan_.seconds == 0 && spawned_ >= plan_.customers && customers_.empty();
      if (timeUp || allGone) break;
    }
    result_.time = now_;
    return result_;
  }

 private:
  void Cook() {
    for (Pot& pot : pots_) {
      if (!pot.busy || pot.burnt) continue;
      pot.time += STEP;
      if (!Pan(pot)) continue;
      if (pot.time >= cook_[size_t(pot.station)] + burn_[size_t(pot.station)])
        pot.burnt = true, result_.burnt++;
    }
  }

  void Wait() {
    for (Customer& customer : customers_) {
      if (now_ >= customer.seated && customer.leaves == 0) customer.patience -= STEP;
    }
    std::erase_if(customers_, [&](const Customer& customer) {
      if (customer.leaves > 0) return now_ >= customer.leaves;
      if (customer.patience > 0) return false;
      result_.left++;
      return true;
    });
    std::stable_sort(customers_.begin(), customers_.end(),
                     [](const Customer& a, const Customer& b) { return a.patience < b.patience; });
  }

  // The interval that passes while the restaurant is full is saved up.
  void Spawn() {
    if (now_ < FIRST_WAIT) return;
    spawnClock_ += STEP;
    bool more = plan_.seconds > 0 ? plan_.seconds - now_ > 5 : spawned_ < plan_.customers;
    if (!more || int(customers_.size()) >= SEATS || spawnClock_ < spawnNext_) return;
    spawnClock_ -= spawnNext_;
    spawnNext_ = plan_.pace;
    // Behind the last order the second one follows.
    size_t row = size_t(spawned_) < orders_.size() || orders_.size() < 2
                     ? std::min(size_t(spawned_), orders_.size() - 1)
                     : 1 + (size_t(spawned_) - orders_.size()) % (orders_.size() - 1);
    spawned_++;
    Customer customer{{}, now_ + WALK, double(plan_.wait)};
    for (int id : orders_[row].dishes) {
      customer.wanted.push_back(int(restaurant_.FindDish(id) - restaurant_.dishes.data()));
    }
    customers_.push_back(customer);
  }

  // One tap; false when there is nothing sensible to do.
  bool Act() {
    Match();
    return TakeFood(WARNING) || Serve() || StartPan() || AddPart() || TakeFood(0) || ThrowAway();
  }

  // Which plate is meant for which dish, the most impatient customer first.
  void Match() {
    claims_.assign(plates_.size(), -1);
    missing_.assign(restaurant_.stations.size(), 0);
    auto claim = [&](int dish, bool finished) {
      int best = -1;
      for (int i = 0; i < int(plates_.size()); i++) {
        const Plate& plate = plates_[size_t(i)];
        unsigned parts = PartsOf(dish);
        if (!plate.full || claims_[size_t(i)] >= 0 || plate.station != DishAt(dish).station) continue;
        if (finished ? plate.parts != parts : (plate.parts & ~parts) != 0) continue;
        if (best < 0 || plate.parts > plates_[size_t(best)].parts) best = i;
      }
      if (best >= 0) claims_[size_t(best)] = dish;
      return best >= 0;
    };
    std::vector<int> open;
    for (const Customer& customer : customers_) {
      if (now_ < customer.seated) continue;
      for (int dish : customer.wanted) {
        if (!claim(dish, true)) open.push_back(dish);
      }
    }
    for (int dish : open) {
      if (!claim(dish, false)) missing_[size_t(DishAt(dish).station)]++;
    }
  }

  bool Serve() {
    for (Customer& customer : customers_) {
      if (now_ < customer.seated) continue;
      for (size_t i = 0; i < customer.wanted.size(); i++) {
        int dish = customer.wanted[i];
        if (!Ready(dish)) continue;
        customer.wanted.erase(customer.wanted.begin() + long(i));
        Pay(customer, dish);
        return true;
      }
    }
    return false;
  }

  // Takes the finished dish from its plate or machine.
  bool Ready(int dish) {
    int station = DishAt(dish).station;
    if (restaurant_.stations[size_t(station)].burns) {
      for (Plate& plate : plates_) {
        if (!plate.full || plate.station != station || plate.parts != PartsOf(dish)) continue;
        plate.full = false;
        return true;
      }
      return false;
    }
    for (Pot& pot : pots_) {
      if (pot.station != station || pot.time < cook_[size_t(station)]) continue;
      // Toppings of machine food cost their taps as time.
      pot.time = -rules_.tap * double(DishAt(dish).parts.size() - 1);
      return true;
    }
    return false;
  }

  void Pay(Customer& customer, int dish) {
    double mood = customer.patience / plan_.wait;
    result_.dishes++;
    result_.coins += prices_[size_t(dish)];
    customer.tips += DishAt(dish).tip;
    combo_ = now_ - comboTime_ <= plan_.combo && combo_ < 8 ? combo_ + 1 : 1;
    comboTime_ = now_;
    if (combo_ >= 3) result_.coins += rules_.comboCoins[size_t(combo_ - 3)];
    if (!customer.wanted.empty()) {
      customer.patience = std::min(double(plan_.wait), customer.patience + EXTRA_PATIENCE);
      return;
    }
    customer.leaves = now_ + PAY;
    if (mood >= 0.25 && rules_.tips) result_.coins += customer.tips;
    if (mood >= 0.5) result_.likes++;
  }

  // Keeps one portion more on the way than is asked for.
  bool StartPan() {
    for (int station = 0; station < int(cook_.size()); station++) {
      int onTheWay = 0;
      Pot* free = nullptr;
      for (Pot& pot : pots_) {
        if (pot.station != station || !Pan(pot)) continue;
        if (!pot.busy)
          free = &pot;
        else if (!pot.burnt)
          onTheWay++;
      }
      for (size_t i = 0; i < plates_.size(); i++) {
        if (plates_[i].station == station && plates_[i].full && claims_[i] < 0) onTheWay++;
      }
      if (!free || onTheWay > missing_[size_t(station)] || !Offered(station)) continue;
      free->busy = true, free->time = 0;
      return true;
    }
    return false;
  }

  bool AddPart() {
    for (size_t i = 0; i < plates_.size(); i++) {
      if (claims_[i] < 0) continue;
      unsigned lacking = PartsOf(claims_[i]) & ~plates_[i].parts;
      for (unsigned part = 1; part <= lacking; part <<= 1) {
        if ((lacking & part) == 0) continue;
        // It lands on the first plate that takes it; one that looks the same will do.
        auto plate =
            std::find_if(plates_.begin(), plates_.end(), [&](const Plate& p) { return Takes(p, part); });
        if (plate->parts != plates_[i].parts) continue;
        plate->parts |= part;
        return true;
      }
    }
    return false;
  }

  bool Takes(const Plate& plate, unsigned part) const {
    if (!plate.full || (plate.parts & part) != 0) return false;
    for (size_t dish = 0; dish < restaurant_.dishes.size(); dish++) {
      unsigned left = (plate.parts | part) & ~PartsOf(int(dish));
      if (DishAt(int(dish)).station == plate.station && left == 0) return true;
    }
    return false;
  }

  // To a plate, once this share of the time until it burns has passed.
  bool TakeFood(double share) {
    for (Pot& pot : pots_) {
      if (!Pan(pot) || !pot.busy || pot.burnt) continue;
      if (pot.time < cook_[size_t(pot.station)] + share * burn_[size_t(pot.station)]) continue;
      for (Plate& plate : plates_) {
        if (plate.full || plate.station != pot.station) continue;
        plate.full = true, plate.parts = 0;
        pot.busy = false;
        return true;
      }
    }
    return false;
  }

  bool ThrowAway() {
    if (plan_.rule == Rule::NoTrash) return false;
    for (Pot& pot : pots_) {
      if (!pot.burnt) continue;
      pot.burnt = pot.busy = false;
      return true;
    }
    return false;
  }

  bool Pan(const Pot& pot) const { return restaurant_.stations[size_t(pot.station)].burns; }
  const Dish& DishAt(int index) const { return restaurant_.dishes[size_t(index)]; }
  bool Offered(int station) const {
    return std::any_of(restaurant_.dishes.begin(), restaurant_.dishes.end(), [&](const Dish& dish) {
      return dish.station == station && dish.level <= plan_.level;
    });
  }
  unsigned PartsOf(int dish) const {
    unsigned parts = 0;
    for (size_t i = 1; i < DishAt(dish).parts.size(); i++) parts |= 1u << DishAt(dish).parts[i];
    return parts;
  }

  const Restaurant& restaurant_;
  const LevelPlan& plan_;
  const std::vector<Order>& orders_;
  const ShiftRules& rules_;
  std::vector<double> cook_, burn_;  // by station
  std::vector<int> prices_;          // by dish
  std::vector<Pot> pots_;
  std::vector<Plate> plates_;
  std::vector<Customer> customers_;  // the most impatient first
  std::vector<int> claims_;          // by plate: the dish it is meant for, or -1
  std::vector<int> missing_;         // by station: portions that are asked for and not on a plate
  double now_ = 0, spawnClock_ = 0, spawnNext_ = 0, comboTime_ = -100;
  int spawned_ = 0, combo_ = 0;
  ShiftResult result_;
};
}  // namespace

ShiftResult PlayShift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks,
                      const LevelPlan& plan, const std::vector<Order>& orders, const ShiftRules& rules) {
  return Kitchen(restaurant, upgrades, ranks, plan, orders, rules).Play();
}

/*
 * Simulates one level and counts coins, dishes, likes, lost customers and burnt food. Play jumps
 * to the next event, lets the stoves catch up, sends customers away, lets new ones in and then
 * gives the chef a turn. Only one move is pending at a time: Work chooses it, and it is carried
 * out when the clock reaches its tap time. Serving leads to Pay, which also moves the customer's
 * leaving time and with it the order in which customers are served.
 */
#include "tools/levels/Shift.h"

#include <algorithm>

#include "engine/base/Text.h"

namespace {
constexpr double FIRST_WAIT = 1.5;  // seconds until the first customer comes
constexpr double WALK = 2.2;        // from the door to the seat
constexpr double PAY = 1.7;         // from the last dish to leaving the seat
constexpr double LAST_CALL = 5;     // the end of a timed level, in which nobody comes
constexpr size_t SEATS = 4;

struct Customer {
  std::vector<int> wanted;  // dishes
  double seated = 0;        // when it sits, or will
  double leaves = 0;        // when it gives up, or has paid
  int tips = 0;
};

// Time jumps from one event to the next.
class Shift {
 public:
  Shift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks, const LevelPlan& plan,
        const std::vector<Order>& orders, const ShiftRules& rules, const Person& person)
      : restaurant_(restaurant),
        plan_(plan),
        orders_(orders),
        rules_(rules),
        person_(person),
        stoves_(restaurant, upgrades, ranks, plan.level, rules.help),
        chef_(stoves_.Top()) {
    chef_.throwsAway = plan.rule != Rule::NoTrash;
    chef_.cooksAhead = plan.rule != Rule::NoBurn;
    for (const Dish& dish : restaurant.dishes) {
      for (int part : dish.parts) {
        int item = restaurant.parts[size_t(part)].item;
        // A dish costs the sum of its parts at their current upgrade rank. The booster doubles
        // this sum only, not tips or combo coins.
        prices_[dish.id] += upgrades.Row(item, RankOf(ranks, item))["Index"].Int();
      }
      if (rules.help.booster == Help::DoubleCoins) prices_[dish.id] *= 2;
    }
  }

  ShiftResult Play() {
    double end = plan_.seconds > 0 ? plan_.seconds : NEVER;
    // The clock stops exactly at the end of a timed level; customers still sitting then do not
    // count as lost. Without a clock, the loop ends at the break.
    for (; now_ < end; now_ = std::min(end, NextEvent())) {
      stoves_.PassUntil(now_);
      // Before anybody comes, so that a seat freed now can be taken at the same moment.
      Leave();
      while (NextComes() <= now_) Come();
      if (plan_.seconds == 0 && came_ == plan_.customers && customers_.empty()) break;
      Work();
    }
    result_.time = now_;
    result_.burnt = stoves_.CountBurnt();
    return result_;
  }

 private:
  double NextEvent() const {
    double next = std::min({stoves_.NextChange(), NextComes(), move_ ? tapTime_ : NEVER});
    // Somebody still walking matters by the time of sitting down, because the chef sees the wishes
    // only then.
    for (const Customer& customer : customers_)
      next = std::min(next, customer.seated > now_ ? customer.seated : customer.leaves);
    return next;
  }

  // The interval that passes while the restaurant is full is saved up.
  double NextComes() const {
    // With a pace of 10 the fifth customer is due at 41.5. If the seats are full until 60, this
    // one comes at 60, and the sixth, due at 51.5, also at 60 if a second seat is free.
    double due = std::max(now_, FIRST_WAIT + came_ * plan_.pace);
    bool more = plan_.seconds > 0 ? due < plan_.seconds - LAST_CALL : came_ < plan_.customers;
    return more && customers_.size() < SEATS ? due : NEVER;
  }

  void Come() {
    customers_.push_back({orders_.at(size_t(came_++)).dishes, now_ + WALK, now_ + WALK + plan_.wait});
  }

  void Leave() {
    std::erase_if(customers_, [&](const Customer& customer) {
      if (customer.leaves > now_) return false;
      // Those who have paid go through here too, but with no wishes left.
      result_.left += !customer.wanted.empty();
      return true;
    });
  }

  // A tap lands a while after the chef has seen the need for it.
  void Work() {
    // The helping hand needs no tap, so it serves even while a move is pending.
    if (rules_.help.booster == Help::Hand) ServeAll();
    if (move_ && now_ < tapTime_) return;
    std::ranges::stable_sort(customers_, {}, &Customer::leaves);
    if (move_) {
      int dish = stoves_.Top().Offered(*move_);
      // If no seated customer wants the dish any more by now, the tap does nothing and the food
      // stays.
      if (dish == 0 || Serve(dish)) stoves_.Do(*move_);
      // Serving may have changed a leaving time, and the chef gets the wishes of the most urgent
      // customer first.
      std::ranges::stable_sort(customers_, {}, &Customer::leaves);
    }
    std::vector<int> wanted;
    for (const Customer& customer : customers_) {
      if (customer.seated <= now_)
        wanted.insert(wanted.end(), customer.wanted.begin(), customer.wanted.end());
    }
    move_ = chef_.Next(wanted);
    // The person's pause covers the first tap; a move of three taps takes two more.
    if (move_) tapTime_ = now_ + person_.Decide(*move_, stoves_.Top()) + kTap * (move_->CountTaps() - 1);
  }

  void ServeAll() {
    std::ranges::stable_sort(customers_, {}, &Customer::leaves);
    for (const Move& serve : stoves_.Finished())
      if (Serve(stoves_.Top().Offered(serve))) stoves_.Do(serve);
  }

  bool Serve(int dish) {
    for (Customer& customer : customers_) {
      auto wish = std::ranges::find(customer.wanted, dish);
      // Takes the first match, so the callers sort by leaving time beforehand.
      if (customer.seated > now_ || wish == customer.wanted.end()) continue;
      customer.wanted.erase(wish);
      Pay(customer, dish);
      return true;
    }
    return false;
  }

  void Pay(Customer& customer, int dish) {
    result_.dishes++;
    result_.coins += prices_[dish];
    customer.tips += restaurant_.FindDish(dish)->tip;
    double lives = plan_.combo * (rules_.help.booster == Help::EasyCombo ? rules_.help.value : 1);
    // After the eighth step the combo begins again at 1, which keeps the index into the six combo
    // coins between 0 and 5.
    combo_ = now_ - comboTime_ <= lives && combo_ < 8 ? combo_ + 1 : 1;
    comboTime_ = now_;
    if (combo_ >= 3) result_.coins += rules_.comboCoins[size_t(combo_ - 3)];
    if (!customer.wanted.empty()) {
      // With a wait of 20, a customer with 6 seconds left gets 11, but one with 18 left gets 20
      // and not 23.
      customer.leaves = std::min(now_ + plan_.wait, customer.leaves + EXTRA_PATIENCE);
      return;
    }
    // Worked out before the leaving time is overwritten. With 8 of 20 seconds left it is 0.4:
    // enough for the tips, not for a like.
    double mood = (customer.leaves - now_) / plan_.wait;
    customer.leaves = now_ + PAY;
    if (mood >= 0.25 && rules_.tips) result_.coins += customer.tips;
    if (mood >= 0.5) result_.likes++;
  }

  const Restaurant& restaurant_;
  const LevelPlan& plan_;
  const std::vector<Order>& orders_;
  const ShiftRules& rules_;
  Person person_;
  // Must be declared before the chef, who is built from its worktop.
  Stoves stoves_;
  Chef chef_;
  std::map<int, int> prices_;  // by dish
  std::vector<Customer> customers_;
  std::optional<Move> move_;
  double now_ = 0, tapTime_ = 0, comboTime_ = -100;
  int came_ = 0, combo_ = 0;
  ShiftResult result_;
};
}  // namespace

ShiftRules::ShiftRules(const Json& coinCombo) {
  for (int step = 3; step <= 8; step++) comboCoins.push_back(coinCombo[Cat("Combo", step)].Int());
}

ShiftResult PlayShift(const Restaurant& restaurant, const Upgrades& upgrades, const Ranks& ranks,
                      const LevelPlan& plan, const std::vector<Order>& orders, const ShiftRules& rules,
                      Person person) {
  return Shift(restaurant, upgrades, ranks, plan, orders, rules, person).Play();
}

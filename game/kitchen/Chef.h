#pragma once
// Knows the next tap towards the dishes that are wanted, in any kitchen. It sees only a Worktop, which is
// plain numbers: so the same head serves in the running game (KitchenView) and where the level tables are
// written.
#include <climits>
#include <optional>
#include <utility>
#include <vector>

// A tap, told by the numbers of a Worktop.
struct Move {
  enum What {
    Start,       // cooker `of`
    Add,         // step `of`, from the place `at` of its cooker
    Bake,        // row `of`, plate `at`
    ServePlate,  // the same
    ThrowPlate,  // the same
    ServePlace,  // cooker `of`, place `at`
    ThrowPlace,  // the same
  } what;
  int of, at = 0;

  bool operator==(const Move&) const = default;
  int CountTaps() const { return what == ThrowPlate || what == ThrowPlace ? 2 : 1; }
};

// What a kitchen can do, and what is in it right now.
struct Worktop {
  // On an empty plate. Other numbers below 1 are the beginning of a dish: a bun, plain dough.
  static constexpr int Nothing = INT_MIN;

  enum class State { Empty, Cooking, Ready, Late, Burnt };  // Late: it burns soon
  struct Place {                                            // a pan, an oven, a glass or a cup
    State state = State::Empty;
    int dish = Nothing;  // what a customer gets straight from it

    bool IsReady() const { return state == State::Ready || state == State::Late; }
  };
  enum class Kind {
    Pans,    // started one by one; their food is for a plate
    Ovens,   // take a finished dish from its plate, and serve it
    Drinks,  // refill themselves
    Cups,    // a machine that is switched on, and fills its cups
    Filler,  // a machine that is switched on, and fills the empty plates of a row
  };
  struct Cooker {
    Kind kind;
    std::vector<Place> places{};
    bool startable = false;  // a tap would start a pan or the machine
  };
  struct Row {  // plates for the same dishes
    std::vector<int> plates{};
    int ovens = -1;  // the cooker that its dishes must go through
  };
  struct Step {  // changes the first plate of the row that it fits
    int row;
    std::vector<std::pair<int, int>> changes;  // from, to
    int cooker = -1;                           // what it adds comes from there; -1: from a bowl
    bool shown = true;

    std::optional<int> Of(int holds) const;
  };

  std::vector<Cooker> cookers;
  std::vector<Row> rows;
  std::vector<Step> steps;

  int Landing(const Step& step) const;  // the plate that it would change, or -1
  int Offered(const Move& move) const;  // the dish that it would serve; 0 for other moves
};

class Chef {
 public:
  explicit Chef(const Worktop& worktop);  // whose steps stay as they are while the rest changes

  bool throwsAway = true;
  bool cooksAhead = true;  // in pans, where what nobody wants yet may burn

  // The most urgent dish comes first. Nothing: all there is to do is to wait.
  std::optional<Move> Next(const std::vector<int>& wanted);

 private:
  struct Way {  // from what a plate holds to a dish
    int steps = 0;
    int first = -1;
    unsigned cookers = 0;  // a bit for each that it needs
  };
  struct Claim {
    int row, plate, dish;
  };
  const Way* Find(int row, int from, int to) const;  // null when there is none
  void Learn(int row, int from);

  void Assign(const std::vector<int>& wanted);
  bool ClaimFinished(int dish);
  void ClaimPlate(int dish);
  bool IsClaimed(int row, int plate) const;
  bool HasStock(int row) const;
  const Worktop::Step* StepFrom(int cooker) const;

  std::optional<Move> Add(int step) const;
  std::optional<Move> Rescue() const;
  std::optional<Move> Start() const;
  std::optional<Move> Advance(bool spoiling) const;
  std::optional<Move> StockUp() const;
  std::optional<Move> ThrowAway() const;

  const Worktop& top_;
  std::vector<std::vector<std::optional<Way>>> ways_;  // by row, then by from and to

  // Of the last question.
  std::vector<Move> serves_;
  std::vector<Claim> claims_;
  std::vector<unsigned> taken_;  // by cooker: a bit for each place that is meant for somebody
  std::vector<int> demand_;      // by cooker: portions that it has to give
  unsigned short_ = 0;           // a bit for each row that has too few plates
};

/*
 * Gives a recycled list 300 rows and a callback that writes the text of a row from its index.
 */
#include "engine/base/Text.h"
#include "engine/controls/RecycledList.h"
#include "engine/draw/Image.h"

// Fills the long list of the demonstration scene.
class DemoList : public Component {
 public:
  void OnStarted() override {
    auto& list = object().Need<RecycledList>();
    list.fill = [](Object& row, int index) {
      constexpr const char* dishes[] = {"Donuts", "Pancakes", "Sushi", "Pizza", "Juice", "Salad", "Burgers"};
      // The seven names repeat: index 7 gives 7 % 7 = 0, hence "8. Donuts".
      row.GetBelow<Text>()->SetText(Cat(index + 1, ". ", dishes[size_t(index) % std::size(dishes)]));
    };
    list.SetCount(300);
  }
};
COMPONENT(DemoList, Component);

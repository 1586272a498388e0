#pragma once
// A row of the missions. Its button shows the payment and leads to the chooser; the item pays.
#include "engine/controls/Button.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"
#include "game/decoration/DecorateRecords.h"

class itemmission : public Component {
 public:
  int ID = 0;
  Ref<Text> txtHeader, txtNumberCard;
  Ref<Image> imgIcon;
  std::string nameIcon;
  Ref<Button> btnDoit;
  bool Builted = false;
  int bundlepack = 1;
  Ref<Object> imgCard;  // where the card lands
  FIELDS(itemmission, ID, txtHeader, txtNumberCard, imgIcon, nameIcon, btnDoit, Builted, bundlepack, imgCard,
         ClickDoit)

  void UpdateUI(std::string_view content, std::string_view Numcard);  // the title is in the player's language
  void LoadIcon();
  void ClickDoit();

 private:
  Tween FlyCard(int cardsLeft);
  Sequence Begin(int cardsLeft);
};

#pragma once
// The words of a label, in one of the looks that the game has for them. Stands beside a Text, whose size and
// place it leaves alone. In English the last three of TYPE_TEXT have a colour that nothing changes.
#include "engine/draw/Image.h"
#include "game/core/EventDispatcher.h"

ENUM(TYPE_TEXT, None, Header, Content, ButtonGreen, ButtonRed, ButtonYellow, ButtonGrey, ButtonBlue,
     AdsReward, TopbarMap, ContentNumber, titleAchie, AchieComplete, ContentAchie, HeaderWelcomePack,
     DailyTaskContent, MaxUpgrade, ButtonPink, Loading, LoadingDefaut, TextGreen, TextViolet,
     TextTrangVienTim, HeaderSpecial, HeaderMega, FPE)
ENUM(TYPE_OUTLINE_SHADOW, None, Header, ButtonGreen, ButtonRed, ButtonYellow, ButtonGrey, ButtonBlue,
     AdsReward, titleAchie, AchieComplete, HeaderWelcomePack, DailyTaskContent, ButtonPink, Loading,
     LoadingDefaut, TextGreen, TextTrangVienTim, HeaderSpecial, HeaderMega, FPE, Leaderboard, ScoreLB)

// The colours of both stand under their names in assets/styles.xml.
class TextStyle : public Component {
 public:
  // Of places in leaderboards and of the social menus' tabs.
  static inline const Color colorRank1 = Color::Hex(0xf84300), colorRank2 = Color::Hex(0x1c314e),
                            colorRank3 = Color::Hex(0xaa3b17), colorMenuSocial = Color::Hex(0xffedd3);

  bool customize = false;  // `textColor` and `TypeOutlineShadow` count, not `TypeText`
  Color textColor;
  TYPE_TEXT TypeText = TYPE_TEXT::None;  // as long as it is None, the label looks as its template has it
  TYPE_OUTLINE_SHADOW TypeOutlineShadow = TYPE_OUTLINE_SHADOW::None;
  bool NoReplaceText = false;  // looks the same in all languages
  FIELDS(TextStyle, customize, textColor, TypeText, TypeOutlineShadow, NoReplaceText, ChangeStyleText,
         ChangeContent, AddContent, GetCurrentContent)

  void ChangeStyleText(TYPE_TEXT type);
  void ChangeStyleTextCustomize(Color color, TYPE_OUTLINE_SHADOW type);
  void SetStyleText();

  // Without a label they do nothing.
  void ChangeContent(std::string_view content);
  void AddContent(std::string_view content);
  std::string GetCurrentContent() const;

  void OnCreated() override;
  void OnStarted() override;

 private:
  Text* Label() const { return object().Get<Text>(); }
  bool HasOwnEnglishColor() const;
  void ConvertText();  // the language has changed
};

/*
 * Holds what the screens of teams and chat share: measuring and cutting text, tips, colours of
 * labels and buttons, and loading the team after a change, all without any state of its own.
 */
#include "game/social/SocialScreen.h"

#include "game/core/GameSetting.h"
#include "game/social/SocialDataManager.h"
#include "game/ui/labels/TipText.h"

void SocialScreen::Tip(Object& over, const std::string& term) {
  TipText::Create(&over, TipDirection::Up, term);
}

size_t SocialScreen::Length(std::string_view text) {
  size_t units = 0;
  // A letter beyond 0xffff takes two units of 16 bits, so an "a" followed by U+1F600 counts 3.
  for (size_t at = 0; at < text.size();) units += NextLetter(text, at) > 0xffff ? 2 : 1;
  return units;
}

// Cuts between whole letters, never inside the bytes of one; a count larger than the text gives
// all of it.
std::string SocialScreen::FirstLetters(std::string_view text, int count) {
  size_t end = 0;
  while (count-- > 0 && end < text.size()) NextLetter(text, end);
  return std::string(text.substr(0, end));
}

std::string SocialScreen::Members(int member) { return Cat(member, "/", GameSetting::_maxMember); }

std::string SocialScreen::KindTerm(int type) { return type ? "TEAM_TYPE_PRIVATE" : "TEAM_TYPE_PUBLIC"; }

void SocialScreen::ShowChosen(TextStyle& label, bool chosen) {
  if (chosen) label.ChangeStyleText(TYPE_TEXT::ContentNumber);
  else label.ChangeStyleTextCustomize(TextStyle::colorMenuSocial, TYPE_OUTLINE_SHADOW::None);
}

void SocialScreen::Paint(Object& button, const std::string& sprite, TYPE_TEXT style) {
  button.Need<Image>().SetSprite(sprite);
  for (TextStyle* label : button.AllBelow<TextStyle>()) label->ChangeStyleText(style);
}

void SocialScreen::LoadTeam() { SocialDataManager::Instance->LoadTeamDatas({}, true); }

void SocialScreen::LogFailure(long, std::string_view error) { Log(Cat("fail ", error)); }

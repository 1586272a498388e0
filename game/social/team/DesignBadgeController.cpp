/*
 * Lets the player build a badge from a shape, an icon and three colours. A clicked cell passes its
 * number to the controller, which applies it to the preview badge and then marks the cells that
 * match the preview. The open tab decides which colour a click changes. The preview holds the
 * whole choice until OK packs it into one number and hands it to the forms; closing hands over
 * nothing.
 */
#include "game/social/team/DesignBadgeController.h"

#include "game/social/SocialScreen.h"
#include "game/social/team/TeamForms.h"
#include "game/social/team/UISocialHandle.h"
#include "game/ui/Click.h"

COMPONENT(BadgeChoice, Component);
COMPONENT(SocialItemSelectBadgeBg, BadgeChoice);
COMPONENT(SocialItemSelectBadgeIcon, BadgeChoice);
COMPONENT(SocialItemSelectColor, BadgeChoice);
COMPONENT(DesignBadgeController, Component);

namespace {
using Choices = std::vector<Ref<BadgeChoice>>;

// Values start at 1, since 0 tells SetUiBadge to leave a field alone. The cell at index 0 thus
// stands for 1, and Mark counts the same way.
Choices MakeChoices(const Object& pattern, Object& parent, int count) {
  Choices cells;
  for (int value = 1; value <= count; ++value) {
    // Asking for the base type lets one function build all three rows; the virtual Show then draws
    // the right kind.
    cells.push_back(SocialScreen::AddRow<BadgeChoice>(pattern, parent));
    cells.back()->Show(value);
  }
  return cells;
}

// A chosen value of 0 matches no cell, so the whole row is left unmarked.
void Mark(const Choices& cells, int chosen) {
  for (int value = 1; const Ref<BadgeChoice>& cell : cells) cell->SetActiveObjSelected(value++ == chosen);
}
}  // namespace

void SocialItemSelectBadgeBg::Show(int value) {
  // The assignment stores the number and also passes it on: 3 is kept in typeBg and gives a name
  // ending in "bg_3".
  imgBadgeBg->SetSprite(Cat("UI2020/Social/Badge/Ui_badge_bg_", typeBg = value));
  imgBadgeBg->SetNativeSize();
}

void SocialItemSelectBadgeBg::SelectBadgeBg() {
  Click();
  DesignBadgeController::instance->SetTypeBadgeBg(typeBg);
}

void SocialItemSelectBadgeIcon::SelectBadgeIcon() {
  Click();
  DesignBadgeController::instance->SetTypeBadgeIcon(typeIcon);
}

void SocialItemSelectColor::SelectBadgeColor() {
  Click();
  DesignBadgeController::instance->SetTypeBadgeColor(typeColor);
}

void DesignBadgeController::OnEnabled() {
  const TeamForm* form = EditTeamInfo::Instance.Get();
  // The edit form comes first when both exist. With neither, the preview keeps the badge it has.
  if (!form) form = CreateTeam::instance.Get();
  if (form) {
    const ItemBadgeController& start = *form->itemBadge;
    itemBadge->SetUiBadge(start.typeBg, start.typeIcon, start.typeBorderColor, start.typeCoreColor,
                          start.typeIconColor);
  }
  lstItemBadgeBg = MakeChoices(*prefabItemSelectBadgeBg, *objContentSelectBg, quantityBadgeBg);
  lstItemBadgeIcon = MakeChoices(*prefabItemSelectBadgeIcon, *objContentSelectIcon, quantityBadgeIcon);
  lstItemBadgeColor = MakeChoices(*prefabItemSelectBadgeColor, *objContentSelectColor, quantityBadgeColor);
  // Comes after the rows are made, because opening a tab also marks their chosen cells. No click
  // sounds, as the player has pressed nothing.
  OnclickBtnExternal(false);
}

// ---- Choices ----

void DesignBadgeController::SetTypeBadgeBg(int typeBg) {
  itemBadge->SetUiBadge(typeBg, 0, 0, 0, 0);
  ShowMarks();
}

void DesignBadgeController::SetTypeBadgeIcon(int typeIcon) {
  // The new number is passed along because the preview does not have it yet.
  SetActiveObjSelectColor(typeIcon);
  itemBadge->SetUiBadge(0, typeIcon, 0, 0, 0);
  ShowMarks();
}

void DesignBadgeController::SetTypeBadgeColor(int color) {
  // Only the part whose tab is open gets the colour. With the core tab open, colour 7 is sent as
  // 0, 0, 0, 7, 0 and the rest stays.
  auto of = [&](TYPE_COLOR part) { return part == typeColor ? color : 0; };
  itemBadge->SetUiBadge(0, 0, of(TYPE_COLOR::Border_color), of(TYPE_COLOR::Core_color),
                        of(TYPE_COLOR::Icon_color));
  ShowMarks();
}

void DesignBadgeController::OnclickBtnDice() {
  Click();
  // Draws from 1, because a 0 would leave the old choice in place.
  auto draw = [](int count) { return Random::Range(1, count + 1); };
  const int bg = draw(quantityBadgeBg), icon = draw(quantityBadgeIcon), border = draw(quantityBadgeColor),
            core = draw(quantityBadgeColor), iconColor = draw(quantityBadgeColor);
  // An icon with its own colours ignores the colour drawn for it, so all five can be drawn without
  // a check.
  itemBadge->SetUiBadge(bg, icon, border, core, iconColor);
  SetActiveObjSelectColor(icon);
  ShowMarks();
}

// Marks follow what the preview accepted, not what was clicked. One row of colours serves three
// parts, so its mark has to change with the tab as well.
void DesignBadgeController::ShowMarks() {
  Mark(lstItemBadgeBg, itemBadge->typeBg);
  Mark(lstItemBadgeIcon, itemBadge->typeIcon);
  Mark(lstItemBadgeColor, typeColor == TYPE_COLOR::Border_color ? itemBadge->typeBorderColor
                          : typeColor == TYPE_COLOR::Core_color ? itemBadge->typeCoreColor
                                                                : itemBadge->typeIconColor);
}

// ---- Tabs ----

void DesignBadgeController::OpenTab(TYPE_COLOR colors) {
  // Must be set first: the colour row and the marks below depend on it. Icon_color stands for the
  // whole icon tab, while border and core are two halves of the shape tab.
  typeColor = colors;
  const bool icons = colors == TYPE_COLOR::Icon_color;
  auto show = [&](Button& tab, TextStyle& label, bool open) {
    tab.object().Need<Image>().SetSprite(open ? sprTabSelect : sprTabDeselect);
    SocialScreen::ShowChosen(label, open);
  };
  show(*btnExternal, *txtExternal, !icons);
  show(*btnInternal, *txtInternal, icons);
  show(*btnBorder, btnBorder->object().Need<TextStyle>(), colors == TYPE_COLOR::Border_color);
  show(*btnCore, btnCore->object().Need<TextStyle>(), colors == TYPE_COLOR::Core_color);
  objSelectBg->SetActive(!icons);
  objSelectIcon->SetActive(icons);
  SetActiveBtnTabColor(!icons);
  SetActiveObjSelectColor(itemBadge->typeIcon);
  ShowMarks();
}

void DesignBadgeController::SetActiveObjSelectColor(int typeIcon) {
  // Borders and cores can be coloured with whatever icon; on the icon tab the row is of use only
  // if the icon takes a colour.
  objSelectColor->SetActive(typeColor != TYPE_COLOR::Icon_color || ItemBadgeController::TakesColor(typeIcon));
}

void DesignBadgeController::SetActiveBtnTabColor(bool active) {
  btnBorder->object().SetActive(active);
  btnCore->object().SetActive(active);
}

void DesignBadgeController::OnclickBtnExternal(bool playSound) { OnclickBtnBorder(playSound); }

void DesignBadgeController::OnclickBtnInternal() {
  Click();
  OpenTab(TYPE_COLOR::Icon_color);
}

void DesignBadgeController::OnclickBtnBorder(bool playSound) {
  if (playSound) Click();
  OpenTab(TYPE_COLOR::Border_color);
}

void DesignBadgeController::OnclickBtnCore() {
  Click();
  OpenTab(TYPE_COLOR::Core_color);
}

// ---- The end ----

void DesignBadgeController::OnclickBtnOk() {
  Click();
  const ItemBadgeController& badge = *itemBadge;
  // Two decimal digits for each field, the shape in front. Shape 3, icon 7, colours 12, 5 and 20
  // grow from 3 over 307, 30712 and 3071205 to 307120520. The largest choice, 1210202020, still
  // fits in an int.
  int code = 0;
  for (int field :
       {badge.typeBg, badge.typeIcon, badge.typeBorderColor, badge.typeCoreColor, badge.typeIconColor})
    code = code * 100 + field;
  // This is static, so it is set even if no form for a new team is open.
  CreateTeam::idAvata = code;
  if (CreateTeam::instance)
    CreateTeam::instance->SetUiBadge(badge.typeBg, badge.typeIcon, badge.typeBorderColor, badge.typeCoreColor,
                                     badge.typeIconColor);
  if (EditTeamInfo::Instance) EditTeamInfo::Instance->SetIDAavata(code);
  Hide();
}

void DesignBadgeController::OnclickBtnClose() {
  Click();
  Hide();
}

void DesignBadgeController::Hide() {
  UISocialHandle::instance->CloseUITeamBadge();
  // The cells go with the window, so OnEnabled does not add a second set to the same rows. Nothing
  // may use the controller after this.
  object().Destroy();
}

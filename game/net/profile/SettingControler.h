#pragma once
// The settings on the map: the player's profile and account, the switches, and the ways to reach us.
#include "engine/controls/Button.h"
#include "game/core/PlayerProfile.h"
#include "game/ui/popups/PopupBase.h"

class SettingControler : public PopupBase {
 public:
  static inline Ref<SettingControler> Instance;

  Ref<Object> imgBlack;
  Ref<Text> txtName;
  Ref<Image> imgAvar, imgFrame;
  std::vector<std::string> cacheAvar, cacheFrame;  // sprites by number, from 1
  Ref<Object> sound, music, bell;                  // each with a "Switch" and an "Icon"
  Ref<Object> btnChangeProfile, btnRate, btnRestore;
  Ref<Object> btnLike, btnLogout, loginGift;  // logs in; and what the first login brings
  bool isSound = true, isMusic = true;
  int isOpenNotifi = 1;
  ChangeProfileParam selft;
  FIELDS(SettingControler, imgBlack, txtName, imgAvar, imgFrame, cacheAvar, cacheFrame, sound, music, bell,
         btnChangeProfile, btnRate, btnRestore, btnLike, btnLogout, loginGift, isSound, isMusic, isOpenNotifi,
         selft, SettingSound, SettingMusic, SettingNotifi, OnSelectLanguage, ComingSoonLanguage, RateUs,
         SendEmail, open_policy, OnClickHelp, ClickbtnChangeprofile, LogoutFB, ClickbtnLogout, Restore,
         ClosedPopup)

  void SettingSound();
  void SettingMusic();
  void SettingNotifi();
  void OnSelectLanguage();
  void ComingSoonLanguage();
  void RateUs();
  void SendEmail();
  void open_policy();
  void OnClickHelp();
  void ClickbtnChangeprofile();
  void LogoutFB();  // offers the login
  void ClickbtnLogout();
  void Restore() { ClickOnline(); }
  void ClosedPopup();

  void GetUserData();
  void ParseResultToObject(const std::string& json);
  void ShowProfile(const ChangeProfileParam& profile);
  void LoadUIFrameAndAvar();
  void LoadAvar(int idAvar);
  void HideLogin();

  NamePopups GetNamePopup() const override { return NamePopups::Setting; }
  int GetPriority() const override { return 3; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  static bool ClickOnline();  // else tells that there is no internet
  void ShowSwitches();
  void ShowAccount();
};

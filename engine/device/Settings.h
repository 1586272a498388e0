#pragma once
// What the owner of this device can set, in settings.json of the config folder.
#include <map>
#include <string>

#include "engine/base/Values.h"

struct Settings {
  int width = 1334, height = 750;  // of the window,
  bool isSizeSet = false;          // or else its first size follows the desktop's
  bool fullScreen = false;

  // Where downloads come from: a web address, or a folder, seen from the program's own.
  std::string content = "content";
  // Addresses of services; "none" switches one off, and the game does without it. An empty one leads to the
  // game server, and for that to a stand-in which the program starts itself.
  std::string server;         // the game server: https://…/apix/
  std::string chat;           // team chat: https://…/socket.io/
  std::string countryLookup;  // tells the country of who asks
  std::string pictures;       // profile pictures of the social network: https://…, then /ID/picture
  std::string probePage;      // any page, whose answer shows that the internet is there
  std::string socialId = "900001", socialName = "Robin";  // who logs in to the social network here
  std::string privacyPage = "https://zestoria.example/privacy";
  std::string storePage = "https://zestoria.example/get";
  std::string moreGamesPage = "https://zestoria.example/games";
  std::string newsPage = "https://zestoria.example/news";
  std::string supportMail = "support@zestoria.example";

  // How the game names itself to advert and push services.
  std::string advertKey = "b2f8a53c";
  struct AdvertUnits {
    std::string interstitial = "interstitial", video1 = "video-1", video2 = "video-2", video3 = "video-3";
    FIELDS(AdvertUnits, interstitial, video1, video2, video3)
  } advertUnits;
  std::string pushKey = "7c3d9f05-2a6e-41c7-9d8b-e2f4c6a1b903";
  // What the remote configuration answers, by key.
  std::map<std::string, std::string> remote;

  FIELDS(Settings, width, height, fullScreen, content, server, chat, countryLookup, pictures, probePage,
         socialId, socialName, privacyPage, storePage, moreGamesPage, newsPage, supportMail, advertKey,
         advertUnits, pushKey, remote)

  static bool IsWindowSize(int width, int height);  // one that a screen can have

  static Settings& Get();  // read at the first call
  std::string ContentFolder() const;

  std::string standIn;  // its address, once it runs
  // Where the services are; empty for none.
  const std::string& ServerAddress() const;
  std::string ChatAddress() const { return Beside(chat, "/socket.io/"); }
  std::string CountryAddress() const { return Beside(countryLookup, "/apix/country"); }
  std::string ProbeAddress() const { return Beside(probePage, "/apix/country"); }
  std::string PictureHost() const { return Beside(pictures, ""); }

 private:
  std::string Beside(const std::string& setting, std::string_view path) const;
};

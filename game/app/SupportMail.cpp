/*
 * Puts a subject and a body into a mailto link and hands it to the device. WriteFeedback uses it
 * with the body from Feedback, which gathers the user, the level, the world and the device below
 * some space for the player's words.
 */
#include "game/app/SupportMail.h"

#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "game/core/GameConstan.h"
#include "game/core/GameData.h"
#include "game/core/RunState.h"
#include "game/data/DataLoginUtils.h"
#include "game/data/DataManager.h"

namespace {
// Mail programs take a plus sign as it stands.
std::string MyEscapeURL(std::string_view text) {
  std::string escaped = EscapeUrl(text);
  // A plus in the escaped text stands for a space, which a mailto link writes as %20.
  ReplaceAll(escaped, "+", "%20");
  return escaped;
}
}  // namespace

void SupportMail::Write(std::string_view subject, std::string_view body) {
  // Subject and body are escaped because a bare & or line break in them would cut the link's
  // fields short.
  Device::OpenUrl(Cat("mailto:", GameConstan::MailSupport(), "?subject=", MyEscapeURL(subject),
                      "&body=", MyEscapeURL(body)));
}

void SupportMail::WriteFeedback() { Write("Zestoria_Feedback.", Feedback()); }

std::string SupportMail::Feedback() {
  std::string room;
  for (int line = 0; line < 10; ++line) room += " \n";
  // A value of 1 or more is reported as it is; 0 is replaced by the level from GameData for the
  // current world.
  const int level = RunState::Num_Levels;
  return Cat(room, "Please tell us what we can improve in the game\n", std::string(81, '-'),
             "\nPlease keep this user information: \n[UserID:]", DataLoginUtils::SyncUserId, " -- ",
             DataLoginUtils::SyncUserName, " -- ", DataLoginUtils::SyncFullName, "\n[User:]",
             DataManager::m_DataCurrency.TypeUser, "\n[Current Level:]",
             level >= 1 ? level : GameData::OnGetLevel(RunState::IDWorldMap), "\n[Current World:]",
             RunState::IDWorldMap, "\n[Version:]", Device::version,
             "\n[Build code:]10101\n[Platform:]Android Version ", Device::System(), "\n[DeviceID:] ",
             Device::Id(), "\n", std::string(82, '-'), "\n\n\n\n\n");
}

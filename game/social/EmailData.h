#pragma once
// A mail as the game server sends it.
#include <string>

#include "engine/base/Values.h"

ENUM(EMAIL_TYPE, NORMAL, GIFT, IMPORTANT, FORCESET, FORCESET_NO_CONFIRM)

struct EmailData {
  int id = 0;
  std::string title, content, time_send;
  std::string sent_by;  // "Social": a life from a team mate
  std::string expire_time;
  EMAIL_TYPE email_type = EMAIL_TYPE::NORMAL;
  int is_read = 0;
  std::string gift;  // JSON: a list of GameRewardItem, or for the last two types {"reward": […], "map": […]}
  std::string tracking_location;
  FIELDS(EmailData, id, title, content, time_send, sent_by, expire_time, email_type, is_read, gift,
         tracking_location)
};

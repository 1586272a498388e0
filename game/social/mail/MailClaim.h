#pragma once
// Claims what a mail brings, from the mailbox or the team's inbox. It comes once, whatever is shown by then.
#include "game/social/EmailData.h"

struct MailClaim {
  static void Send(const EmailData& mail);
  static void SendLife(int mail);       // one, however many the mail names
  static int LivesOnTheirWay(int but);  // for which there must be room; without this mail's
};

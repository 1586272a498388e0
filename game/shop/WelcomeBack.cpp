/*
 * Makes the first box created the shared instance, then runs the base's setup.
 */
#include "game/shop/WelcomeBack.h"

COMPONENT(WelcomeBack, BoxReward2020);

void WelcomeBack::OnCreated() {
  if (!instance) instance = this;
  BoxReward2020::OnCreated();
}

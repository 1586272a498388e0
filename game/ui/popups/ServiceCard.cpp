/*
 * Turns a DeviceCard into an object made from a template, counts its seconds down in real time and
 * hands the number of the pressed button, or timeIsUp, to the card's answer.
 */
#include "game/ui/popups/ServiceCard.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/objects/Templates.h"
#include "engine/time/Clock.h"

COMPONENT(ServiceCard, Component);

void ServiceCard::Open(DeviceCard card) {
  ServiceCard& view = Templates::Create("Device/Card").Need<ServiceCard>();
  view.object().Survive();
  view.title->SetText(card.title);
  view.words->SetText(card.text);
  view.seconds->object().SetActive(card.seconds > 0);
  for (size_t i = 0; i < view.buttons.size(); ++i) {
    Object& button = view.buttons[i]->object();
    button.SetActive(i < card.buttons.size());
    if (i < card.buttons.size()) button.Need<Text>().SetText(card.buttons[i]);
  }
  constexpr float alone = 460;  // the width of a single button, whose words are longer
  if (card.buttons.size() == 1) view.buttons[0]->object().size.x = alone;
  // Comes last, since the lines above still read the card.
  view.card_ = std::move(card);
}

void ServiceCard::OnFrame() {
  if (card_.seconds <= 0) return;
  card_.seconds -= Clock::RealDelta();
  if (card_.seconds <= 0) return Press(DeviceCard::timeIsUp);
  // Rounded up, so 2.3 seconds read as 3; the text is set only when that number changes.
  if (const int left = int(std::ceil(card_.seconds)); left != shown_) seconds->SetText(Cat(shown_ = left));
}

void ServiceCard::Press(int button) {
  // Taken out first, because destroying the object ends the card that holds it.
  auto answer = std::move(card_.answer);
  object().Destroy();
  if (answer) answer(button);
}

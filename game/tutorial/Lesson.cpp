/*
 * Passes the overlay from one lesson to the next through its list: a lesson starts when it queues
 * up alone, and otherwise when End() of the one before calls it.
 */
#include "game/tutorial/Lesson.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/tutorial/TutorialManage.h"

COMPONENT(Lesson, Component);

TutorialManage& Lesson::Overlay() { return *TutorialManage::Instance; }

void Lesson::Queue() {
  if (!TutorialManage::Instance) return End();
  Overlay().lessons.push_back(this);
  if (Overlay().lessons.size() == 1) Start();
}

void Lesson::Start() {
  Block();
  Overlay().isTutorial = true;
  Begin();
}

void Lesson::Block() {
  Overlay().OnClear();
  Overlay().SetBlockInput(true, {});
}

void Lesson::Settle() {
  // Emptied before the call, so a debt settled in the middle of a lesson is not paid again by
  // End().
  if (const auto step = std::exchange(owed_, {})) step();
}

void Lesson::End() {
  TutorialManage* overlay = TutorialManage::Instance.Get();
  if (overlay) std::erase_if(overlay->lessons, [this](const Ref<Lesson>& one) { return one.Get() == this; });
  Remove();
  Settle();
  if (!overlay) return;
  overlay->Release();
  if (!overlay->lessons.empty()) overlay->lessons.front()->Start();
}

void Lesson::GiveUp(std::string_view reason) {
  Log(Cat("a tutorial ends early: ", reason));
  Overlay().DontMoveCus = false;
  End();
}

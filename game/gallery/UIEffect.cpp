/*
 * Types a story into one text, taking it from another. Each time it is enabled it becomes the
 * shared instance and clears completetext, which turns true again once the last letter is out.
 */
#include "game/gallery/UIEffect.h"

#include "engine/storage/Preferences.h"

COMPONENT(UIEffect, Component);

void UIEffect::OnEnabled() {
  instance = this;
  completetext = false;
  Run(PlayText());
}

Sequence UIEffect::PlayText() {
  txtComplete->ChangeContent("");
  // Whoever shows the tutorial sets its text in the same moment.
  co_await Seconds(0.3);
  std::string story = textutorial->GetCurrentContent();
  if (story == Words::Get("TusDecorate11"))
    story = Words::Fill(story, {{"", Writing::WithoutMarks(Preferences::Text("fullName"))}});

  Ref<Text> text = txtComplete->object().Need<Text>();
  text->ShowLetters(0);
  text->SetText(story);
  // The letters are counted again each round; 100 of them take about two seconds.
  for (int count = 1; count <= int(text->Written().LetterCount()); ++count) {
    text->ShowLetters(count);
    co_await Seconds(0.02);
  }
  // Lifts the limit on letters.
  text->ShowLetters(-1);
  completetext = true;
  if (btnNext) btnNext->SetActive(true);
}

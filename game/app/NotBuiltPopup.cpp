// Stands in for a popup that has no template yet.
#include "game/core/EventDispatcher.h"
#include "game/levelflow/LevelScreen.h"
#include "game/ui/popups/PopupBase.h"

namespace {
// Brings back the bars that were hidden for the popup for which it stands in.
class NotBuiltPopup : public PopupBase {
 public:
  void DestroyPopup() override {
    PopupBase::DestroyPopup();
    if (!LevelScreen::instance) EventDispatcher::instance.Dispatch(EventName::ShowNavi);
  }
};
COMPONENT(NotBuiltPopup, PopupBase);
}  // namespace

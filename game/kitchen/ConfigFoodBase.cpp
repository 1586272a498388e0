/*
 * Draws a dish from the kitchen's layers that list it, hiding the images first so that nothing of
 * the previous dish stays.
 */
#include "game/kitchen/ConfigFoodBase.h"

#include <algorithm>

#include "game/kitchen/Kitchen.h"

COMPONENT(ConfigFoodBase, Component);

void ConfigFoodBase::Config() { ShowLayers(_idFood == IDFOOD::NONE ? NoDish : DishOf(_idFood)); }

void ConfigFoodBase::ShowLayers(int dish) {
  ResetFood();
  for (const DishLayer& layer : Kitchen::Current().layers) {
    if (layer.where == (isFoodBubble ? DishLayer::OnPlates : DishLayer::InBubbles)) continue;
    if (!std::ranges::count(layer.dishes, dish)) continue;
    // Layers number their images from 1, and of two matching layers for one image the later gives
    // the sprite.
    Image& image = *Images()[layer.image - 1];
    image.object().SetActive(true);
    image.SetSprite(layer.sprite.Get());
    if (layer.nativeSize) image.SetNativeSize();
  }
}

void ConfigFoodBase::ResetFood() {
  for (const Ref<Image>& image : Images())
    if (image) image->object().SetActive(false);
}

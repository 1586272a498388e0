/*
 * Holds the COMPONENT line that names Appearance together with its base.
 */
#include "engine/draw/Appearance.h"

COMPONENT(Appearance, Component);

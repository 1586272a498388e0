#include "game/tutorial/BaseTutorial.h"
#include "game/tutorial/MoreTutorialBase.h"

COMPONENT(BaseTutorial, Component);
COMPONENT(MoreTutorialBase, Component);

#include "game/tutorial/TutorialManage.h"

COMPONENT(TutorialManage, Component);

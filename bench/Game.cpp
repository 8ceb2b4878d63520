#include "Game.h"

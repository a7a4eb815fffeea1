#include "ModuleSingleton.h"

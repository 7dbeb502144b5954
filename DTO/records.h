#pragma once

/// Every record there is.
#include "DTO/actions.h"
#include "DTO/book.h"
#include "DTO/games.h"
#include "DTO/items.h"
#include "DTO/media.h"
#include "DTO/motions.h"
#include "DTO/physics.h"
#include "DTO/store.h"
#include "DTO/texts.h"
#include "DTO/widgets.h"

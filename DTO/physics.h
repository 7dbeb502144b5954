#pragma once

/// Bodies, walls and the world they fall in.
#include "DTO/physics/DTOAmbient.h"
#include "DTO/physics/DTOBehavior.h"
#include "DTO/physics/DTOBoss.h"
#include "DTO/physics/DTOBullet.h"
#include "DTO/physics/DTOGamepad.h"
#include "DTO/physics/DTOGamepadControlled.h"
#include "DTO/physics/DTOGravityControler.h"
#include "DTO/physics/DTOGravityLever.h"
#include "DTO/physics/DTOHero.h"
#include "DTO/physics/DTOHole.h"
#include "DTO/physics/DTOImmaterialBody.h"
#include "DTO/physics/DTOPhysicsBody.h"
#include "DTO/physics/DTOPhysicsBodyWithThrust.h"
#include "DTO/physics/DTOPlanet.h"
#include "DTO/physics/DTOWall.h"
#include "DTO/physics/DTOWorldForPhysics.h"

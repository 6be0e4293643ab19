#pragma once
#include "game/pch.h"

#include <gtest/gtest.h>

#include "engine/data/Json.h"
#include "tests/Fixture.h"

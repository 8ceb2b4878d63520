// The precompiled header of the game's tests: what they use of other libraries.
#pragma once
#include "../../src/pch.h"

#include <boost/asio.hpp>
#include <boost/json.hpp>
#include <gtest/gtest.h>

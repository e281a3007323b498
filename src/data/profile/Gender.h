#pragma once

#include "engine/base/Enum.h"

namespace Data {

enum class Gender { Male, Female };
ENUM_NAMES(Gender, Male, Female)

}  // namespace Data

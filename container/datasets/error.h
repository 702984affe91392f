// What datasets throw: a field that is not there, a value that does not fit, a refusing database.
#pragma once

#include "common/errors.h"

namespace orv {

class EDataSetError : public Ezel {
 public:
  using Ezel::Ezel;
};

}  // namespace orv

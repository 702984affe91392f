// The exceptions of datasets, such as those for a missing field, an invalid value or a database
// error.
#pragma once

#include "common/errors.h"

namespace orv {

class EDataSetError : public Ezel {
 public:
  using Ezel::Ezel;
};

}  // namespace orv

// The hint that explains why the printer's own fonts are preferable.
#pragma once

#include <QString>

namespace orv {

// The advice as rich text.
QString FontAdvice();

}  // namespace orv

// Why the printer's own fonts are to be preferred.
#pragma once

#include <QString>

namespace orv {

// The advice as rich text.
QString FontAdvice();

}  // namespace orv

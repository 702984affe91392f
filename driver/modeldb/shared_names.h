// Both driver libraries link the code of this folder, each a copy of its own, under the rendering
// library's namespace. The user-interface library includes this header and finds the names in its
// own.
#pragma once

namespace thermdrv {}

namespace thermui {
using namespace thermdrv;
}

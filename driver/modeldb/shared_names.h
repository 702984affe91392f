// The code of this folder is in the rendering library's namespace, and both driver libraries link a
// copy of it. This header makes its names known in the user-interface library's namespace.
#pragma once

namespace thermdrv {}

namespace thermui {
using namespace thermdrv;
}

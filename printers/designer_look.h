// The language and style that the user has chosen in the label designer.
#pragma once

namespace orv::printers {

// Before the designer has stored any, they are the system's language and the first style.
void UseLookOfDesigner();

}  // namespace orv::printers

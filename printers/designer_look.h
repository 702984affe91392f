// The language and style that the user has chosen in the label designer.
#pragma once

namespace orv::printers {

// Applies the language and the style that the designer has stored. Without any, they are the
// system's language and the first style.
void UseLookOfDesigner();

}  // namespace orv::printers

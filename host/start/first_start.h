// An installer's work, which the program does itself in a new root folder.
#pragma once

namespace orv {

// Gives the user the list of all shipped plug-ins, the sample labels and the picture gallery, where
// they are missing, and a link to labels of earlier versions. It replaces nothing but a damaged
// list, and what cannot be written is left out. Returns whether the list was damaged.
bool InstallMissingFiles();

}  // namespace orv

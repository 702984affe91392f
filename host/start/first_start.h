// An installer's work, which the program does itself in a new root folder.
#pragma once

namespace orv {

// Gives the user the list of all shipped plug-ins, the sample labels and the picture gallery, where
// they are missing. It replaces nothing, and what cannot be written is left out.
void InstallMissingFiles();

}  // namespace orv

// An installer's work, which the program does itself in a new root folder.
#pragma once

namespace orv {

// Creates the user's list of all installed plug-ins, the sample labels, the picture gallery and a
// link to the labels of earlier versions, if they are missing. Existing files are not replaced,
// except for a damaged list. Files that cannot be written are omitted. Returns whether the list was
// damaged.
bool InstallMissingFiles();

}  // namespace orv

// Has the user's own programs open files and web pages.
#pragma once

#include <QUrl>

namespace orv {

// Opens the file or page; false when the desktop has no program for that MIME type, such as
// "application/pdf".
bool OpenOnDesktop(const QUrl& url, const char* mimeType);

}  // namespace orv

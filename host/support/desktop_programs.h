// Opens files and web pages in the user's default programs.
#pragma once

#include <QUrl>

namespace orv {

// Opens the file or page; false when the desktop has no program for that MIME type, such as
// "application/pdf".
bool OpenOnDesktop(const QUrl& url, const char* mimeType);

}  // namespace orv

// A decoded picture file. Equal files share one instance: a label may show a logo a thousand times,
// and a photograph takes 200 MB.
#pragma once

#include <QByteArray>
#include <QImage>
#include <memory>

#include "orvdrawengr_export.h"

namespace orv {

struct TImageFile {
  QImage Image;
  QByteArray Format;  // its file extension, such as "png"
};

// Decodes a picture file, whose format is detected from its content. Throws EInvalidGraphic. Any
// thread may call it. On the user-interface thread, a worker decodes large files while the user
// sees what takes so long.
ORVDRAWENGR_EXPORT std::shared_ptr<const TImageFile> ReadImageFile(const QByteArray& content);

}  // namespace orv

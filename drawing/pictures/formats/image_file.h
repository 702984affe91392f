// The pixels of a picture file. Equal files share them: a label may show a logo a thousand times,
// and a photograph takes 200 MB.
#pragma once

#include <QByteArray>
#include <QImage>
#include <memory>

namespace orv {

struct TImageFile {
  QImage Image;
  QByteArray Format;  // as an extension
};

// Goes by the content. Throws EInvalidGraphic. Any thread may call it; the window's thread leaves a
// photograph to a worker, so that the user sees what takes so long.
std::shared_ptr<const TImageFile> ReadImageFile(const QByteArray& content);

}  // namespace orv

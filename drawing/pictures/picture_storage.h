// Loads and saves pictures: the "Data" element that holds one in XML, and files, whose reader is
// chosen by the file's name.
#pragma once

#include <pugixml.hpp>

#include "drawing/pictures/picture.h"

namespace orv::TZWDeUtils {

// Appends a "Data" element with the bytes of the picture's file or, when `file` is empty, with what
// the graphic's Store returns. Appends nothing for an empty picture.
ORVDRAWENGR_EXPORT void SavePictureToXML(pugi::xml_node node, const TPicture& picture,
                                         const QByteArray& file);

// Reads what SavePictureToXML wrote, null when there is no picture. `file` receives the bytes of
// the picture's file, and stays empty for one that was stored without it. Throws EInvalidGraphic
// for a file that no reader understands; `file` is set even then.
ORVDRAWENGR_EXPORT std::unique_ptr<TGraphic> LoadPictureFromXML(
    pugi::xml_node node, QByteArray& file, const QString& pictureName,
    const TGraphicClassCallbackProc& callback = {});

// Reads a picture file with the reader for the extension of its name. When that fails, the format
// is detected from the content. Throws EInvalidGraphic for an unknown extension and for a broken
// file.
ORVDRAWENGR_EXPORT std::unique_ptr<TGraphic> LoadFromStream(
    const QString& pictureName, const QByteArray& file,
    const TGraphicClassCallbackProc& callback = {});

}  // namespace orv::TZWDeUtils

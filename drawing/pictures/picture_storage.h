// Pictures in documents and files: the "Data" element that holds one in XML, and the choice of the
// reader by a file's name.
#pragma once

#include <pugixml.hpp>

#include "drawing/pictures/picture.h"

namespace orv::TZWDeUtils {

// Appends "Data" to the node, with the bytes of the picture's file when there are any, else with
// the picture in its own stored form. Nothing for an empty picture.
ORVDRAWENGR_EXPORT void SavePictureToXML(pugi::xml_node node, const TPicture& picture,
                                         const QByteArray& file);

// Reads what SavePictureToXML wrote, null when there is no picture. `file` becomes the bytes of its
// file, and is empty for one that was stored in its own form. Throws EInvalidGraphic for data that
// no reader understands; `file` is set even then.
ORVDRAWENGR_EXPORT std::unique_ptr<TGraphic> LoadPictureFromXML(
    pugi::xml_node node, QByteArray& file, const QString& pictureName,
    const TGraphicClassCallbackProc& callback = {});

// Reads a file whose format the extension of its name tells. When that turns out to be wrong, the
// content decides. Throws EInvalidGraphic for an unknown extension and for a broken file.
ORVDRAWENGR_EXPORT std::unique_ptr<TGraphic> LoadFromStream(
    const QString& pictureName, const QByteArray& file,
    const TGraphicClassCallbackProc& callback = {});

}  // namespace orv::TZWDeUtils

// The registry of picture formats: which kind of graphic reads the files of an extension.
#pragma once

#include <QList>

#include "drawing/pictures/formats/graphic.h"

namespace orv {

struct TPictureFormat {
  QString Extension;  // in lower case, without the dot
  QString Description;
  QString ClassName;  // stored class name of the graphics in this format
  std::function<std::unique_ptr<TGraphic>()> Create;
};

// Replaces a format of the same extension.
ORVDRAWENGR_EXPORT void RegisterPictureFormat(TPictureFormat format);

// All formats in the order in which they were registered, the built-in ones first.
ORVDRAWENGR_EXPORT const QList<TPictureFormat>& GetListOfRegisteredPictureFileFormats();

// Finds a format by its file extension, with or without a dot, in any letter case. Null for an
// unknown one.
ORVDRAWENGR_EXPORT const TPictureFormat* GraphicClassForExtension(const QString& extension);
ORVDRAWENGR_EXPORT const TPictureFormat* GraphicClassByName(const QString& className);

}  // namespace orv

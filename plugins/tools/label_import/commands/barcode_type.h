// The symbology that a barcode command names: by its word, by another word for it, or by a letter.
#pragma once

#include <QStringList>
#include <optional>

#include "model/objects/barcodes/types/barcode_types.h"

namespace orv {

struct TBarcodeKind {
  TzelBarcodeType Type;
  bool Interpretation;  // whether the type is written in capitals, which adds the readable line
  bool IsFullASCII = false;
  QStringList Options;
};

// `field` is "type+option+option". Returns std::nullopt for an unknown type.
std::optional<TBarcodeKind> ResolveBarcodeType(const QString& field);

}  // namespace orv

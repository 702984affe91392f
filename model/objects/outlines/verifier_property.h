// The line with which barcodes and pictures publish that a verifier can read them.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

// Returns a property without a value. The settings of the verifier belong to the document and are
// edited in a separate dialog.
constexpr TPublishedProperty VerifierProperty(const char* category) {
  const auto none = [](const TPublisher&) { return QVariant::fromValue<TPublisher*>(nullptr); };
  return {"Verifier", "TzelBCVerifier", category, TTypeKind::tkClass, {}, none, nullptr};
}

}  // namespace orv

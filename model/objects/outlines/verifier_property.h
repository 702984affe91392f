// The line with which barcodes and pictures publish that a verifier can read them.
#pragma once

#include "drawing/properties/published_property.h"

namespace orv {

// The property has no value: the verifier's settings belong to the document and have a dialog of
// their own.
constexpr TPublishedProperty VerifierProperty(const char* category) {
  const auto none = [](const TPublisher&) { return QVariant::fromValue<TPublisher*>(nullptr); };
  return {"Verifier", "TzelBCVerifier", category, TTypeKind::tkClass, {}, none, nullptr};
}

}  // namespace orv

// The base of the settings whose changes make their document a modified one.
#pragma once

#include "model/base/model_item.h"
#include "model/document/parts/document.h"
#include "model/document/settings/layout_kinds.h"

namespace orv {

// The document is null for settings that stand alone.
using TzelObjectsDBEvent = std::function<void(IzelDocument* sender, TzelObjectsDBEventType type)>;

class ZELOBJECTSDB_EXPORT TDocumentSettings : public TzelBaseOwner<IzelDocument> {
 public:
  using TzelBaseOwner::TzelBaseOwner;

 protected:
  void Report(const TzelObjectsDBEvent& event, TzelObjectsDBEventType type) const {
    if (Owner()) Owner()->SetIsModified(true);
    if (event) event(Owner(), type);
  }
};

}  // namespace orv

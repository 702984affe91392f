// The base class of the settings whose changes mark their document as modified.
#pragma once

#include "model/base/model_item.h"
#include "model/document/parts/document.h"
#include "model/document/settings/layout_kinds.h"

namespace orv {

// Called when settings have changed. `sender` is null for settings without a document.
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

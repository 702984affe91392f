// The base class of everything that follows a widget or a database field through a data link:
// objects, operands of formulas, query parameters.
#pragma once

#include <QVariant>

#include "drawing/editor/clients/linked_client.h"
#include "zelobjectsdb_export.h"

namespace orv {

class TzelDatalink;

class ZELOBJECTSDB_EXPORT IzelLinkedClient : public IZWDeLinkedClient {
 public:
  // The client's data link. Null when it has none, or none yet.
  virtual TzelDatalink* GetDataLink() = 0;
  // Called when the source has another value. What this does to the client's shape is not recorded
  // for undo, since it follows from the source.
  virtual void OnLinkedSourceDataChange() = 0;
  // Finds the client's sources again by their identifiers: after loading, pasting and undo.
  void CheckForDependencies() override;
  // The source's text, or the client's own text while it has no source.
  virtual QString GetSourceText() const = 0;
  virtual QVariant GetSourceValue() const { return GetSourceText(); }
  void Update() override {}
  // True for a barcode whose content is put together from data items.
  virtual bool HasDataItems() const { return false; }

 protected:
  ~IzelLinkedClient() = default;
};

}  // namespace orv

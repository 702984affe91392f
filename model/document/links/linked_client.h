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
  // Returns the client's data link, or null if it has none.
  virtual TzelDatalink* GetDataLink() = 0;
  // Called when the source's value has changed. The resulting changes of the client are not
  // recorded for undo, because they follow from the source.
  virtual void OnLinkedSourceDataChange() = 0;
  // Finds the client's sources again by their identifiers: after loading, pasting and undo.
  void CheckForDependencies() override;
  // Returns the text of the source, or the client's own text if it has no source.
  virtual QString GetSourceText() const = 0;
  virtual QVariant GetSourceValue() const { return GetSourceText(); }
  void Update() override {}
  // Returns whether the client gets a counter's number as the screen shows it, although the counter
  // is filled up for a printer. See TzelCounter::FillUp.
  virtual bool TakesPlainNumbers() const { return false; }
  // Returns whether this is a barcode whose content consists of data items.
  virtual bool HasDataItems() const { return false; }

 protected:
  ~IzelLinkedClient() = default;
};

}  // namespace orv

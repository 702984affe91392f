// The base classes of data widgets. These objects are not drawn, but provide values for other
// objects.
#pragma once

#include "model/document/links/linked_widget.h"
#include "model/document/roots/object.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelCustomLayoutWidget : public TzelVariableObject {
 public:
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;
  const TPropertyTable& Published() const override;

 protected:
  TzelCustomLayoutWidget();
  ~TzelCustomLayoutWidget() override = default;
};

// A widget whose text is its value. Its clients are notified of each change that it reports.
class ZELOBJECTSDB_EXPORT TzelLinkedWidget : public TzelCustomLayoutWidget,
                                             public IzelLinkedWidget {
 public:
  void SetText(const QString& value) override;
  // Also copies the text, and the list of clients like AssignClients.
  void Assign(const TZWDeShapeBase& source) override;
  const TPropertyTable& Published() const override;

 protected:
  TzelLinkedWidget() : IzelLinkedWidget(static_cast<TZWDeShapeBase&>(*this)) {}
  ~TzelLinkedWidget() override = default;

  void DoEndUpdate() override;
  void DoChanged(bool /*force*/) override { PropagateChanges(); }
};

}  // namespace orv

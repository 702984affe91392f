// The base classes of the data widgets: objects that are not drawn, and give a value to those that
// are.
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

// A widget whose text is its value. Its clients hear of every change that it reports.
class ZELOBJECTSDB_EXPORT TzelLinkedWidget : public TzelCustomLayoutWidget,
                                             public IzelLinkedWidget {
 public:
  void SetText(const QString& value) override;
  // Also copies the text, and the list of clients as AssignClients does.
  void Assign(const TZWDeShapeBase& source) override;
  const TPropertyTable& Published() const override;

 protected:
  TzelLinkedWidget() : IzelLinkedWidget(static_cast<TZWDeShapeBase&>(*this)) {}
  ~TzelLinkedWidget() override = default;

  void DoEndUpdate() override;
  void DoChanged(bool /*force*/) override { PropagateChanges(); }
};

}  // namespace orv

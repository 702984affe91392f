// The base class that makes a shape a data widget: it takes part in the print sequence, and others
// can follow its text. Counters, dates, prompts and formulas have it from TzelLinkedWidget; texts
// and barcodes derive from it beside TzelPackage and call PropagateChanges when their text changes.
#pragma once

#include <QString>
#include <memory>
#include <optional>
#include <vector>

#include "zelobjectsdb_export.h"

namespace orv {

class IzelLinkedClient;
class TZWDeShapeBase;
class TzelDatalink;

class ZELOBJECTSDB_EXPORT IzelLinkedWidget {
 public:
  IzelLinkedWidget(const IzelLinkedWidget&) = delete;
  IzelLinkedWidget& operator=(const IzelLinkedWidget&) = delete;

  TZWDeShapeBase& WidgetShape() const { return FShape; }

  // Called once, before the first label of a print.
  virtual void PrepareForPrinting() {}
  // Called before each further label. The value must only depend on the initial one and on the
  // number of previous labels, which is `targetQty - remainingQty`.
  virtual void ComputeNextValue(int /*increment*/, int /*targetQty*/, int /*remainingQty*/) {}
  // Called once, after the last label.
  virtual void AfterPrinting() {}
  // Calculates the value anew.
  virtual void Update() {}

  // Makes the client follow this widget instead of its present source. Returns false for null, for
  // a client without a link or that follows this widget already, and for one whose value this
  // widget depends on. Throws EzelRegisterClientSelf for the widget itself.
  bool RegisterClient(IzelLinkedClient* client);
  void UnRegisterClient(IzelLinkedClient* client);
  void UnRegisterAllClients();
  // Passes the text of the widget to all clients. Throws EzelException if hundreds of widgets are
  // linked in a chain.
  virtual void PropagateChanges();

  int GetClientCount() const { return static_cast<int>(Links().size()); }
  // Throws EzelOutOfRange.
  IzelLinkedClient& GetClient(int index) const;
  // Returns the shape that is the client, or of which the client is a part. Returns null if there
  // is none.
  static TZWDeShapeBase* GetShape(IzelLinkedClient& client);
  // Returns whether the shape is linked to this widget, directly or by way of others.
  bool IsClient(const TZWDeShapeBase& shape) const;

  // For the copy of a widget in a dialog: copies the list of clients from `source`. The clients
  // remain linked to `source`.
  void AssignClients(const IzelLinkedWidget& source);
  // Removes all clients. They keep this widget's identifier, and follow whichever widget has it
  // next.
  void ClearClients();

 protected:
  // `shape` is the derived object itself: pass *this.
  explicit IzelLinkedWidget(TZWDeShapeBase& shape);
  ~IzelLinkedWidget();

  // The text with plain numbers, while a counter from which it comes is filled up for a printer.
  std::optional<QString> FPlainText;

  virtual void DoNewClient() {}
  virtual void DoNoClientAnymore() {}

 private:
  friend class TzelDatalink;
  using TLinks = std::vector<TzelDatalink*>;

  const TLinks& Links() const;
  void Attach(TzelDatalink& link);
  void Detach(const TzelDatalink* link);

  TZWDeShapeBase& FShape;
  std::shared_ptr<TLinks> FLinks;
  std::weak_ptr<const TLinks> FBorrowedLinks;
  bool FIsPropagating = false;
};

// Casts the shape to a data widget, or returns null when it is none.
ZELOBJECTSDB_EXPORT IzelLinkedWidget* AsWidget(TZWDeShapeBase* shape);

}  // namespace orv

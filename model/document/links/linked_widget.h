// The base class that makes a shape a data widget: it takes part in the print sequence, and others
// can follow its text. Counters, dates, prompts and formulas have it from TzelLinkedWidget; texts
// and barcodes derive from it beside TzelPackage and call PropagateChanges when their text changes.
#pragma once

#include <memory>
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
  // Called before each further label. The value has to follow from the one at the start and from
  // `targetQty - remainingQty`, the number of labels made so far.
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
  // Tells every client about the widget's text. Throws EzelException when widgets follow each other
  // in a chain of hundreds.
  virtual void PropagateChanges();

  int GetClientCount() const { return static_cast<int>(Links().size()); }
  // Throws EzelOutOfRange.
  IzelLinkedClient& GetClient(int index) const;
  // The shape that the client is, or that it is a part of. Null for none.
  static TZWDeShapeBase* GetShape(IzelLinkedClient& client);
  // Whether the shape follows this widget, directly or through others.
  bool IsClient(const TZWDeShapeBase& shape) const;

  // For a dialog's copy of a widget: makes it list the clients of `source`, which still follow
  // `source`.
  void AssignClients(const IzelLinkedWidget& source);
  // Removes all clients. They keep this widget's identifier, and follow whichever widget has it
  // next.
  void ClearClients();

 protected:
  // `shape` is the derived object itself: pass *this.
  explicit IzelLinkedWidget(TZWDeShapeBase& shape);
  ~IzelLinkedWidget();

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

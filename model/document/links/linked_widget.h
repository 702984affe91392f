// The side of a shape that makes it a data widget: it takes part in the print sequence, and others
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

  // A run is prepared once, stepped before each further label, and ended once. A value follows from
  // the prepared one and from `targetQty - remainingQty`, the number of labels made so far.
  virtual void PrepareForPrinting() {}
  virtual void ComputeNextValue(int /*increment*/, int /*targetQty*/, int /*remainingQty*/) {}
  virtual void AfterPrinting() {}
  // Calculates the value anew.
  virtual void Update() {}

  // Takes the client from the source that it followed. False for null, for a client without a link
  // or that follows this widget already, and for one whose value this widget depends on. Throws
  // EzelRegisterClientSelf for the widget itself.
  bool RegisterClient(IzelLinkedClient* client);
  void UnRegisterClient(IzelLinkedClient* client);
  void UnRegisterAllClients();
  // Tells every client of the text. Throws EzelException when widgets follow each other in a chain
  // of hundreds.
  virtual void PropagateChanges();

  int GetClientCount() const { return static_cast<int>(Links().size()); }
  // Throws EzelOutOfRange.
  IzelLinkedClient& GetClient(int index) const;
  // The shape that is a client or that a client is a part of, null for none.
  static TZWDeShapeBase* GetShape(IzelLinkedClient& client);
  // Whether the shape follows this widget, directly or through others.
  bool IsClient(const TZWDeShapeBase& shape) const;

  // For a copy that a dialog edits: it lists the original's clients, which stay with the original.
  void AssignClients(const IzelLinkedWidget& source);
  // Empties the list. The clients keep the identifier, and find whichever widget has it next.
  void ClearClients();

 protected:
  // Takes *this of the shape.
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

// Null for a shape that is no widget.
ZELOBJECTSDB_EXPORT IzelLinkedWidget* AsWidget(TZWDeShapeBase* shape);

}  // namespace orv

// The roots of what a document holds beside its drawing: settings, devices, ports, the history.
// Their owner keeps and frees them. For the user interface's thread only.
#pragma once

#include <cstdint>
#include <pugixml.hpp>
#include <type_traits>

#include "drawing/changes/batch.h"
#include "zelobjectsdb_export.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelBase {
 public:
  TzelBase();
  TzelBase(const TzelBase&) = delete;
  TzelBase& operator=(const TzelBase&) = delete;
  virtual ~TzelBase() = default;

  uint32_t ID() const { return FID; }

  // The changes within a batch are reported once, at its outermost end.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  // Notes a change for the open batch. Outside a batch it does nothing.
  void Changed();
  // Hands a change on.
  virtual void DoChanged() {}

  // The caller makes or finds the element. Descendants call these first.
  virtual void LoadFromXML(pugi::xml_node node);
  virtual void SaveToXML(pugi::xml_node node) const;

 protected:
  // For a copy that stands in for its original.
  void SetID(uint32_t value) { FID = value; }

  // The body of a setter: stores another value and reports it. False for the same value.
  template <typename T>
  bool Set(T& field, const std::type_identity_t<T>& value) {
    if (field == value) return false;
    BeginUpdate();
    field = value;
    Changed();
    EndUpdate();
    return true;
  }

 private:
  uint32_t FID;
  TNesting FBatch;
  bool FHasChanges = false;
};

// Holds a batch open for as long as it lives.
using TItemUpdate = THold<TzelBase, &TzelBase::BeginUpdate, &TzelBase::EndUpdate>;

// An item that knows who made it.
template <typename TOwner = TzelBase>
class ZELOBJECTSDB_EXPORT TzelBaseOwner : public TzelBase {
 public:
  explicit TzelBaseOwner(TOwner* owner = nullptr) : FOwner(owner) {}

  // Null for an item that stands alone.
  TOwner* Owner() const { return FOwner; }

 private:
  TOwner* FOwner;
};

}  // namespace orv

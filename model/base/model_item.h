// Base classes for the parts of a document besides its drawing, such as settings, devices, ports
// and the history. Their owner stores and destroys them. They must be used in the user interface's
// thread.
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
  // Called once at the end of a batch in which something changed. Overrides report it further.
  virtual void DoChanged() {}

  // `node` is the element of the item itself, which the caller finds or creates. Overrides must
  // call the base class first.
  virtual void LoadFromXML(pugi::xml_node node);
  virtual void SaveToXML(pugi::xml_node node) const;

 protected:
  // Gives a copy the ID of its original, which it represents.
  void SetID(uint32_t value) { FID = value; }

  // Implements a setter: stores the value and reports the change. Returns false, and does neither,
  // when the field already has this value.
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

  // Returns null for an item without an owner.
  TOwner* Owner() const { return FOwner; }

 private:
  TOwner* FOwner;
};

}  // namespace orv

// The base class of the parts that belong to an object or to a document: data links, masks, laser
// parameters, connections. Changes are reported up to the owner, which keeps and frees the part.
// For the user interface's thread only.
#pragma once

#include <pugixml.hpp>

#include "drawing/changes/batch.h"
#include "drawing/properties/published_property.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelDocument;
class TZWDeShapeBase;
class TzelPersistent;

// The owner of a part: a shape, another part, a document or nobody.
struct TPartOwner {
  TPartOwner(std::nullptr_t = nullptr) {}
  TPartOwner(TZWDeShapeBase* shape) : Shape(shape) {}
  TPartOwner(TzelPersistent* part) : Part(part) {}
  TPartOwner(IzelDocument* document) : Document(document) {}

  TZWDeShapeBase* Shape = nullptr;
  TzelPersistent* Part = nullptr;
  IzelDocument* Document = nullptr;
};

class ZELOBJECTSDB_EXPORT TzelPersistent : public TPublisher {
 public:
  // A shape passes the `undoName` with which it declares this part as UndoablePart. If anything
  // within the part changes, undo restores the whole part.
  explicit TzelPersistent(TPartOwner owner = {}, const char* undoName = nullptr);
  TzelPersistent(const TzelPersistent&) = delete;
  TzelPersistent& operator=(const TzelPersistent&) = delete;
  virtual ~TzelPersistent() = default;

  uint32_t ID() const { return FID; }
  const TPropertyTable& Published() const override;
  const char* ClassName() const { return Published().ClassName; }

  const TPartOwner& Owner() const { return FOwner; }
  // The shape at the end of the chain of owners, null for none.
  TZWDeShapeBase* GetShape() const { return Outermost().FOwner.Shape; }
  // The document at the end of the chain of owners, or that of the shape there. Null for none.
  IzelDocument* Document() const;
  const char* UndoName() const { return Outermost().FUndoName; }

  // The outermost EndUpdate reports a change, even if nothing has changed, unless notifications are
  // locked.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  void BeginNotifyLock() { FNotifyLock.Begin(); }
  void EndNotifyLock() { FNotifyLock.End(); }
  bool GetNotifyLocked() const { return FNotifyLock.IsOpen(); }

  // Reports a change, except inside a batch.
  void Changed();

  // Reads the part from its element, which the caller has found. Overrides call this first.
  virtual void LoadFromXML(pugi::xml_node node);
  // Writes the part into its element, which the caller has created. Overrides call this first.
  virtual void SaveToXML(pugi::xml_node node) const;

 protected:
  // Reports a change to the shape or part that owns this one.
  virtual void DoChanged();

 private:
  const TzelPersistent& Outermost() const;

  TPartOwner FOwner;
  const char* FUndoName;
  uint32_t FID;
  TNesting FBatch;
  TNesting FNotifyLock;
};

// Guards that hold a batch or a notify lock for as long as they live.
using TPartUpdate = THold<TzelPersistent, &TzelPersistent::BeginUpdate, &TzelPersistent::EndUpdate>;
using TPartNotifyLock =
    THold<TzelPersistent, &TzelPersistent::BeginNotifyLock, &TzelPersistent::EndNotifyLock>;

}  // namespace orv

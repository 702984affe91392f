// The root of the parts that belong to an object or to a document: data links, masks, laser
// parameters, connections. Their changes climb to their owner, which keeps and frees them. For the
// user interface's thread only.
#pragma once

#include <pugixml.hpp>

#include "drawing/changes/batch.h"
#include "drawing/properties/published_property.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelDocument;
class TZWDeShapeBase;
class TzelPersistent;

// A shape, another part, a document or nobody.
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
  // A shape gives its parts the `undoName` under which it lists them with UndoablePart: whatever
  // changes inside such a part, undo keeps the part as a whole.
  explicit TzelPersistent(TPartOwner owner = {}, const char* undoName = nullptr);
  TzelPersistent(const TzelPersistent&) = delete;
  TzelPersistent& operator=(const TzelPersistent&) = delete;
  virtual ~TzelPersistent() = default;

  uint32_t ID() const { return FID; }
  const TPropertyTable& Published() const override;
  const char* ClassName() const { return Published().ClassName; }

  const TPartOwner& Owner() const { return FOwner; }
  // Through all owners. Null for none.
  TZWDeShapeBase* GetShape() const { return Outermost().FOwner.Shape; }
  IzelDocument* Document() const;
  const char* UndoName() const { return Outermost().FUndoName; }

  // The outermost end reports a change, whether or not there was one, unless it is locked.
  void BeginUpdate() { FBatch.Begin(); }
  void EndUpdate();
  bool InUpdate() const { return FBatch.IsOpen(); }
  void BeginNotifyLock() { FNotifyLock.Begin(); }
  void EndNotifyLock() { FNotifyLock.End(); }
  bool GetNotifyLocked() const { return FNotifyLock.IsOpen(); }

  // Does nothing inside a batch.
  void Changed();

  // The caller makes or finds the element. Descendants call these first.
  virtual void LoadFromXML(pugi::xml_node node);
  virtual void SaveToXML(pugi::xml_node node) const;

 protected:
  // Tells the shape or part that owns this one.
  virtual void DoChanged();

 private:
  const TzelPersistent& Outermost() const;

  TPartOwner FOwner;
  const char* FUndoName;
  uint32_t FID;
  TNesting FBatch;
  TNesting FNotifyLock;
};

// Hold a batch or a lock for as long as they live.
using TPartUpdate = THold<TzelPersistent, &TzelPersistent::BeginUpdate, &TzelPersistent::EndUpdate>;
using TPartNotifyLock =
    THold<TzelPersistent, &TzelPersistent::BeginNotifyLock, &TzelPersistent::EndNotifyLock>;

}  // namespace orv

// The interface through which a document tells its objects about loading and inserting, without
// knowing their classes.
#pragma once

#include "zelobjectsdb_export.h"

namespace orv {

class IzelDocument;
class TzelLayerObjectsDefaultProperties;

// The corrections that a file of an old version needs when it is loaded.
struct TzelCorrections {
  bool Rotation = false;
  bool Rotation2 = false;
  bool Interline = false;
  bool StoredUnit = false;

  bool operator==(const TzelCorrections&) const = default;
};

class ZELOBJECTSDB_EXPORT IzelDocumentObject {
 public:
  // Called before the object reads its XML element of a file.
  virtual void PrepareCorrections(const TzelCorrections&) {}
  // Called after the object has read its XML element of a file, in the same batch.
  virtual void ApplyCorrections(const TzelCorrections&) {}

  // A layer destroys an object that returns false as soon as it is inserted, such as a variable
  // without a kind.
  virtual bool IsUsable() const { return true; }
  // Called when the object was put on a layer, except by loading or while the layer skips its
  // defaults. The layer itself sets pen, brush and colour management.
  virtual void TakeLayerDefaults(const TzelLayerObjectsDefaultProperties&, IzelDocument&) {}
  // Called when the object was put on a layer, except by loading.
  virtual void DoInserted(IzelDocument&) {}

 protected:
  ~IzelDocumentObject() = default;
};

}  // namespace orv

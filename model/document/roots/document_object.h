// Where a document lets its objects take part in loading and inserting, without knowing their
// classes.
#pragma once

#include "zelobjectsdb_export.h"

namespace orv {

class IzelDocument;
class TzelLayerObjectsDefaultProperties;

// What has to be put right in a file of an old version.
struct TzelCorrections {
  bool Rotation = false;
  bool Rotation2 = false;
  bool Interline = false;
  bool StoredUnit = false;

  bool operator==(const TzelCorrections&) const = default;
};

class ZELOBJECTSDB_EXPORT IzelDocumentObject {
 public:
  // Before and after the object reads its element of a file, in the same batch.
  virtual void PrepareCorrections(const TzelCorrections&) {}
  virtual void ApplyCorrections(const TzelCorrections&) {}

  // A layer ends an object that says no as soon as it is inserted: a variable without a kind.
  virtual bool IsUsable() const { return true; }
  // The object was put on a layer, but not by loading. The first is left out while the layer skips
  // its defaults; pen, brush and colour management are the layer's to set.
  virtual void TakeLayerDefaults(const TzelLayerObjectsDefaultProperties&, IzelDocument&) {}
  virtual void DoInserted(IzelDocument&) {}

 protected:
  ~IzelDocumentObject() = default;
};

}  // namespace orv

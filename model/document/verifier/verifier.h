// The settings of a printer's barcode verifier, which reads one object of every printed label. The
// document owns them.
#pragma once

#include <pugixml.hpp>

#include "drawing/changes/shape_notifier.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelDocument;
class TzelBCVerifier;

enum class TzelVerifierMode : uint8_t { bcvGOODBAD, bcvVERIFY };

// What the objects that can be read derive from: barcodes and pictures.
class ZELOBJECTSDB_EXPORT IzelVerifiable {
 public:
  IzelVerifiable(const IzelVerifiable&) = delete;
  IzelVerifiable& operator=(const IzelVerifiable&) = delete;

  // Null unless this is the object that is read.
  TzelBCVerifier* Verifier() const { return FVerifier; }

 protected:
  IzelVerifiable() = default;
  virtual ~IzelVerifiable() = default;

 private:
  friend class TzelBCVerifier;
  TzelBCVerifier* FVerifier = nullptr;
};

class ZELOBJECTSDB_EXPORT TzelBCVerifier {
 public:
  explicit TzelBCVerifier(IzelDocument* owner = nullptr);
  TzelBCVerifier(const TzelBCVerifier&) = delete;
  TzelBCVerifier& operator=(const TzelBCVerifier&) = delete;
  ~TzelBCVerifier() { Unlink(); }

  IzelDocument* Owner() const { return FOwner; }
  TzelVerifierMode Mode() const { return FMode; }
  void SetMode(TzelVerifierMode value) { FMode = value; }
  float Distance() const { return FDistance; }
  void SetDistance(float value) { FDistance = value; }
  // In milliseconds, at most 3000.
  uint32_t ReadTimeout() const { return FReadTimeOut; }
  void SetReadTimeout(uint32_t value);

  // Null for none. A shape that cannot be read is ignored.
  TZWDeShapeBase* LinkedShape() const { return FLinkedShape; }
  void SetLinkedShape(TZWDeShapeBase* shape);
  // Finds the object again by its identifier: after loading, and when undo has brought it back.
  void CheckForDependencies();

  // The object stays with the verifier that it has.
  void Assign(const TzelBCVerifier& source);
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;

 private:
  void Follow(TZWDeShapeBase* shape);
  void Unlink();

  IzelDocument* FOwner;
  TZWDeShapeBase* FLinkedShape = nullptr;
  TZWDeShapeNotifier FNotifier;
  uint32_t FDSId = 0;
  TzelVerifierMode FMode = TzelVerifierMode::bcvGOODBAD;
  float FDistance = 0;
  uint32_t FReadTimeOut = 0;
};

}  // namespace orv

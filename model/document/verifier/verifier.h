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

// The base class of the objects that a verifier can read: barcodes and pictures.
class ZELOBJECTSDB_EXPORT IzelVerifiable {
 public:
  IzelVerifiable(const IzelVerifiable&) = delete;
  IzelVerifiable& operator=(const IzelVerifiable&) = delete;

  // The verifier that reads this object, null for none.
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
  // The time limit for reading in milliseconds, at most 3000.
  uint32_t ReadTimeout() const { return FReadTimeOut; }
  void SetReadTimeout(uint32_t value);

  // The object that the verifier reads, null for none. The setter ignores a shape that cannot be
  // read.
  TZWDeShapeBase* LinkedShape() const { return FLinkedShape; }
  void SetLinkedShape(TZWDeShapeBase* shape);
  // Finds the linked object by its identifier, after loading and after undo has restored the
  // object.
  void CheckForDependencies();

  // Copies the settings. The object of `source` remains linked to its own verifier.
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

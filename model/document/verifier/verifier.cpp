#include "model/document/verifier/verifier.h"

#include "drawing/shapes/shape_base.h"
#include "drawing/xml/xml_values.h"
#include "model/document/parts/document.h"

namespace orv {
namespace {

constexpr uint32_t kLongestTimeout = 3000;

}  // namespace

TzelBCVerifier::TzelBCVerifier(IzelDocument* owner) : FOwner(owner) {
  FNotifier.OnDestroy = [this](TZWDeShapeNotifier&, TZWDeShapeBase&) { FLinkedShape = nullptr; };
}

void TzelBCVerifier::SetReadTimeout(uint32_t value) {
  FReadTimeOut = std::min(value, kLongestTimeout);
}

void TzelBCVerifier::Unlink() {
  auto* const linked = dynamic_cast<IzelVerifiable*>(std::exchange(FLinkedShape, nullptr));
  if (linked && linked->FVerifier == this) linked->FVerifier = nullptr;
  FNotifier.UnregisterAll();
}

void TzelBCVerifier::Follow(TZWDeShapeBase* shape) {
  if (shape != FLinkedShape) Unlink();
  FLinkedShape = shape;
  FDSId = shape ? shape->ID() : 0;
  if (shape) FNotifier.RegisterShape(*shape);
}

void TzelBCVerifier::SetLinkedShape(TZWDeShapeBase* shape) {
  auto* const verifiable = dynamic_cast<IzelVerifiable*>(shape);
  if (shape && !verifiable) return;
  Follow(shape);
  if (verifiable) verifiable->FVerifier = this;
}

void TzelBCVerifier::CheckForDependencies() {
  if (!FOwner || FDSId == 0) return;
  Unlink();
  if (TZWDeShapeBase* const shape = FOwner->ShapeByID(FDSId)) SetLinkedShape(shape);
}

void TzelBCVerifier::Assign(const TzelBCVerifier& source) {
  FMode = source.FMode;
  FDistance = source.FDistance;
  FReadTimeOut = source.FReadTimeOut;
  Follow(source.FLinkedShape);
}

void TzelBCVerifier::LoadFromXML(pugi::xml_node node) {
  Unlink();
  FDSId = static_cast<uint32_t>(xml::ReadInt64(node, "DLSID", 0));
  FMode = xml::ReadOrdinal(node, "Mode", FMode, TzelVerifierMode::bcvVERIFY);
  FDistance = xml::ReadReal(node, "Distance", FDistance);
  SetReadTimeout(xml::ReadInteger(node, "ReadTimeOut", FReadTimeOut));
  CheckForDependencies();
}

void TzelBCVerifier::SaveToXML(pugi::xml_node node) const {
  if (FLinkedShape) xml::Write(node, "DLSID", FLinkedShape->ID());
  xml::Write(node, "Mode", FMode);
  xml::Write(node, "Distance", FDistance);
  xml::Write(node, "ReadTimeOut", FReadTimeOut);
}

}  // namespace orv

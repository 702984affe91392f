#include "model/document/laser/laser_params.h"

#include "model/base/stored_fields.h"

namespace orv {
namespace {

constexpr const char* kMarkingModeNames[] = {"zelMMMarkOnce", "zelMMMultipleTimes", "zelMM2Pass",
                                             "zelMM3Pass", "zelMM4Pass"};

constexpr TPublishedProperty kCommonProperties[] = {
    Publish<&TzelLaserParams::MarkingMode, &TzelLaserParams::SetMarkingMode>(
        "MarkingMode", "TzelMarkingMode", "", kMarkingModeNames),
    Publish<&TzelLaserParams::Passes, &TzelLaserParams::SetPasses>("Passes", "Integer"),
    Publish<&TzelLaserParams::CurrentProfile, &TzelLaserParams::SetCurrentProfile>("CurrentProfile",
                                                                                   "Integer"),
};
constexpr TPropertyTable kCommonTable{"TzelLaserParams", kCommonProperties};

constexpr char kProfilesClass[] = "TzelLaserProfiles";

}  // namespace

void TzelLaserParams::Fields(auto& self, auto field) {
  field("CurrentPass", self.FCurrentProfile);
  field("Passes", self.FPasses);
  field("MarkingMode", self.FMarkingMode, TzelMarkingMode::zelMM4Pass);
}

void TzelLaserParams::DoChanged() {
  TzelPersistent::DoChanged();
  if (OnChange) OnChange();
}

void TzelLaserParams::Assign(const TzelLaserParams& source) {
  FCurrentProfile = source.FCurrentProfile;
  FPasses = source.FPasses;
  FMarkingMode = source.FMarkingMode;
}

void TzelLaserParams::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
  FPasses = std::max(FPasses, 1);
}

void TzelLaserParams::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelLaserParams::Published() const {
  return kCommonTable;
}

void TzelFLParams::Fields(auto& self, auto field) {
  field.Part("Profiles", kProfilesClass, self.FProfiles);
  field("DisplayVectorJump", self.FDisplayVectorJump);
  field.Part("Fill", "TzelFLFillParams", self.FFill);
}

void TzelFLParams::Assign(const TzelFLParams& source) {
  const TPartUpdate update(*this);
  TzelLaserParams::Assign(source);
  FProfiles.Assign(source.FProfiles);
  FFill.Assign(source.FFill);
  FDisplayVectorJump = source.FDisplayVectorJump;
}

void TzelFLParams::LoadFromXML(pugi::xml_node node) {
  const TPartUpdate update(*this);
  TzelLaserParams::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
}

void TzelFLParams::SaveToXML(pugi::xml_node node) const {
  TzelLaserParams::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelFLParams::Published() const {
  using T = TzelFLParams;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Profiles>("Profiles", kProfilesClass),
      Publish<&T::DisplayVectorJump, &T::SetDisplayVectorJump>("DisplayVectorJump", "Boolean", "",
                                                               kBooleanNames),
      Publish<&T::Fill>("Fill", "TzelFLFillParams"),
  };
  static constexpr TPropertyTable kTable{"TzelFLParams", kProperties, &kCommonTable};
  return kTable;
}

void TzelDPLParams::Assign(const TzelDPLParams& source) {
  const TPartUpdate update(*this);
  TzelLaserParams::Assign(source);
  FProfiles.Assign(source.FProfiles);
}

void TzelDPLParams::LoadFromXML(pugi::xml_node node) {
  const TPartUpdate update(*this);
  TzelLaserParams::LoadFromXML(node);
  xml::TReader{node}.Part("Profiles", kProfilesClass, FProfiles);
}

void TzelDPLParams::SaveToXML(pugi::xml_node node) const {
  TzelLaserParams::SaveToXML(node);
  xml::TWriter{node}.Part("Profiles", kProfilesClass, FProfiles);
}

const TPropertyTable& TzelDPLParams::Published() const {
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&TzelDPLParams::Profiles>("Profiles", kProfilesClass)};
  static constexpr TPropertyTable kTable{"TzelDPLParams", kProperties, &kCommonTable};
  return kTable;
}

}  // namespace orv

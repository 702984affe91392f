// The laser settings of an object. Each drawn object has one set of parameters for fibre lasers
// (FL) and one for diode-pumped lasers (DPL).
#pragma once

#include "model/document/laser/dpl_profile.h"
#include "model/document/laser/fl_profile.h"

namespace orv {

enum class TzelMarkingMode {
  zelMMMarkOnce,
  zelMMMultipleTimes,
  zelMM2Pass,
  zelMM3Pass,
  zelMM4Pass
};
enum class TzelFLLaserGeneration { zeleFL, zeleFLPlus };

// A new list contains one profile. A loaded list may be empty.
template <typename Profile>
class TzelLaserProfiles : public TzelCollection<Profile> {
 public:
  explicit TzelLaserProfiles(TzelPersistent* owner) : TzelCollection<Profile>(owner) {
    // The owner is still being constructed and must not be notified.
    const TPartNotifyLock lock(*this);
    const TPartUpdate update(*this);
    this->Add();
  }

  const TPropertyTable& Published() const override {
    static constexpr TPropertyTable kTable{"TzelLaserProfiles", {}};
    return kTable;
  }
};

class ZELOBJECTSDB_EXPORT TzelLaserParams : public TzelPersistent {
 public:
  using TzelPersistent::TzelPersistent;

  // An index into the profiles, which is not checked against them.
  int CurrentProfile() const { return FCurrentProfile; }
  void SetCurrentProfile(int value) { SetRecorded(*this, FCurrentProfile, value, "CurrentPass"); }
  int Passes() const { return FPasses; }
  void SetPasses(int value) { SetRecorded(*this, FPasses, std::max(value, 1), "Passes"); }
  TzelMarkingMode MarkingMode() const { return FMarkingMode; }
  void SetMarkingMode(TzelMarkingMode value) {
    SetRecorded(*this, FMarkingMode, value, "MarkingMode");
  }

  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

  std::function<void()> OnChange;

 protected:
  void Assign(const TzelLaserParams& source);
  void DoChanged() override;

 private:
  static void Fields(auto& self, auto field);

  int FCurrentProfile = 0;
  int FPasses = 1;
  TzelMarkingMode FMarkingMode = TzelMarkingMode::zelMMMarkOnce;
};

class ZELOBJECTSDB_EXPORT TzelFLParams : public TzelLaserParams {
 public:
  using TzelLaserParams::TzelLaserParams;

  TzelLaserProfiles<TzelFLLaserProfile>& Profiles() { return FProfiles; }
  TzelFLFillParams& Fill() { return FFill; }
  bool DisplayVectorJump() const { return FDisplayVectorJump; }
  void SetDisplayVectorJump(bool value) {
    SetRecorded(*this, FDisplayVectorJump, value, "DisplayVectorJump");
  }

  void Assign(const TzelFLParams& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  static void Fields(auto& self, auto field);

  TzelLaserProfiles<TzelFLLaserProfile> FProfiles{this};
  TzelFLFillParams FFill{this};
  bool FDisplayVectorJump = false;
};

class ZELOBJECTSDB_EXPORT TzelDPLParams : public TzelLaserParams {
 public:
  using TzelLaserParams::TzelLaserParams;

  TzelLaserProfiles<TzelDPLLaserProfile>& Profiles() { return FProfiles; }

  void Assign(const TzelDPLParams& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  TzelLaserProfiles<TzelDPLLaserProfile> FProfiles{this};
};

class ZELOBJECTSDB_EXPORT IzelLaserParameters {
 public:
  virtual TzelFLParams& GetFLParams() = 0;
  virtual TzelDPLParams& GetDPLParams() = 0;

 protected:
  ~IzelLaserParameters() = default;
};

}  // namespace orv

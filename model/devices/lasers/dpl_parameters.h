// The groups of settings of a diode-pumped laser. They are copied by assignment.
#pragma once

#include <array>
#include <pugixml.hpp>

#include "drawing/properties/published_property.h"
#include "zelobjectsdb_export.h"

namespace orv {

// The least and the greatest power of the laser, in percent.
class ZELOBJECTSDB_EXPORT TzelDPLPowerWindow final : public TPublisher {
 public:
  static constexpr double kFullPower = 100;

  double Min() const { return FMin; }
  void SetMin(double value) { FMin = value; }
  double Max() const { return FMax; }
  void SetMax(double value) { FMax = value; }

  // These fields are stored in the element of the device itself.
  static void Fields(auto& self, auto field) {
    field("PowerWindowMin", self.FMin);
    field("PowerWindowMax", self.FMax);
  }
  const TPropertyTable& Published() const override;

 private:
  double FMin = 0;
  double FMax = kFullPower;
};

class ZELOBJECTSDB_EXPORT TzelDPLCornerDelay final : public TPublisher {
 public:
  int BreakAngle() const { return FBreakAngle; }
  void SetBreakAngle(int value) { FBreakAngle = value; }
  int BreakDelay() const { return FBreakDelay; }
  void SetBreakDelay(int value) { FBreakDelay = value; }

  // These fields are stored in the element of the device itself.
  static void Fields(auto& self, auto field) {
    field("CornerDelay_BreakAngle", self.FBreakAngle);
    field("CornerDelay_BreakDelay", self.FBreakDelay);
  }
  const TPropertyTable& Published() const override;

 private:
  int FBreakAngle = 45;
  int FBreakDelay = 1000;
};

// Published as JumpDelay01 to JumpDelay16.
class ZELOBJECTSDB_EXPORT TzelDPLJumpDelays final : public TPublisher {
 public:
  static constexpr size_t kCount = 16;

  // Get and Put throw std::out_of_range for an index outside the list.
  int Get(size_t index) const { return FList.at(index); }
  void Put(size_t index, int value) { FList.at(index) = value; }

  // Each delay is a child element "Jump" of `node`. Saving replaces the existing child elements.
  void LoadFromXML(pugi::xml_node node);
  void SaveToXML(pugi::xml_node node) const;
  const TPropertyTable& Published() const override;

 private:
  template <size_t Index>
  int Delay() const {
    return FList[Index];
  }
  template <size_t Index>
  void SetDelay(int value) {
    FList[Index] = value;
  }

  std::array<int, kCount> FList{};
};

}  // namespace orv

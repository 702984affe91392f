// The base class for the parts of the laser parameters.
#pragma once

#include "model/base/stored_fields.h"
#include "model/document/parts/recorded.h"

namespace orv {

// Loads and saves the fields in `Part::Fields`.
template <typename Part, typename Base = TzelPersistent>
class TStoredPart : public Base {
 public:
  using Base::Base;

  void LoadFromXML(pugi::xml_node node) override {
    Base::LoadFromXML(node);
    Part::Fields(static_cast<Part&>(*this), xml::TReader{node});
  }
  void SaveToXML(pugi::xml_node node) const override {
    Base::SaveToXML(node);
    Part::Fields(static_cast<const Part&>(*this), xml::TWriter{node});
  }
};

}  // namespace orv

// Adds a struct of settings to a base class, and stores and copies them after the base's own. The
// struct lists its elements as model/base/stored_fields.h tells:
//
//   struct TBoxSettings {
//     int Rows = 1;
//     static void Fields(auto& self, auto field) { field("Rows", self.Rows); }
//   };
//   class TBox : public TWithSettings<TShelf, TBoxSettings, TFurniture> { ... FSettings.Rows ... };
#pragma once

#include "model/base/stored_fields.h"
#include "zelobjectsdb_export.h"

namespace orv {

// `Root` is the class that the Assign function of this class family takes.
template <typename Base, typename Settings, typename Root>
class ZELOBJECTSDB_EXPORT TWithSettings : public Base {
 public:
  void Assign(const Root& source) override {
    Base::Assign(source);
    if (const auto* const same = dynamic_cast<const TWithSettings*>(&source))
      FSettings = same->FSettings;
  }

  void LoadFromXML(pugi::xml_node node) override {
    Base::LoadFromXML(node);
    Settings::Fields(FSettings, xml::TReader{node});
  }

  void SaveToXML(pugi::xml_node node) const override {
    Base::SaveToXML(node);
    Settings::Fields(FSettings, xml::TWriter{node});
  }

 protected:
  using Base::Base;

  Settings FSettings;
};

}  // namespace orv

#include "model/devices/catalogue/option_properties.h"

#include <libintl.h>

#include "base/number_text.h"
#include "container/datasets/error.h"
#include "model/devices/catalogue/catalogue_rows.h"
#include "model/devices/catalogue/model_statements.h"

namespace orv {
namespace {

template <typename T>
T NumberOf(const std::string& text) {
  std::optional<T> number;
  if constexpr (std::is_integral_v<T>)
    number = base::ParseInteger<T>(text);
  else
    number = base::ParseReal(text);
  if (!number)
    throw EDataSetError(QString::asprintf(gettext("'%s' is not a valid number"), text.c_str()));
  return *number;
}

}  // namespace

TOptionProperties::TOptionProperties(const QString& connection, int familyKey) {
  static constexpr std::pair<std::string_view, std::string TTexts::*> kEndings[] = {
      {" default", &TTexts::Default},
      {" min", &TTexts::Min},
      {" max", &TTexts::Max},
      {" step", &TTexts::Step}};
  const TCatalogueRows rows(
      connection, ModelStatement(TzelOpenDatasetKind::zelodsDeviceOptionsProperties), familyKey);
  // The rows are read backwards, so that the first of two rows with the same name is used.
  for (auto row = rows.All().rbegin(); row != rows.All().rend(); ++row) {
    const std::string name = row->Text("PROPERTY_NAME").toStdString();
    for (const auto& [ending, member] : kEndings) {
      if (!name.ends_with(ending)) continue;
      FSettings[name.substr(0, name.size() - ending.size())].*member =
          row->Text("PROPERTY_VALUE").toStdString();
    }
  }
}

template <typename T>
TOptionRange<T> TOptionProperties::Range(std::string_view setting) const {
  const auto found = FSettings.find(setting);
  if (found == FSettings.end()) return {};
  const TTexts& texts = found->second;
  return {NumberOf<T>(texts.Default), NumberOf<T>(texts.Min), NumberOf<T>(texts.Max),
          NumberOf<T>(texts.Step)};
}

template TOptionRange<int> TOptionProperties::Range(std::string_view) const;
template TOptionRange<double> TOptionProperties::Range(std::string_view) const;

}  // namespace orv

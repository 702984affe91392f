// The page "Settings": the global look and languages of keywords, and the links that export and
// import the configuration.
#pragma once

#include <QWidget>

#include "packages/framework/binder/binder.h"
#include "plugins/tools/token_catalog/stores/keyword_settings.h"

class QLabel;

namespace orv::keywords {

class TSettingsPage : public QWidget {
  Q_OBJECT

 public:
  TSettingsPage();

  // Shows the settings. When they have no language, all languages are ticked.
  void Load(TGlobalSettings settings);
  // Stores the languages, and those parts of the formatting that the user has changed.
  void Store(TGlobalSettings& settings) const;
  TzelKeyWordLanguages TickedLanguages() const;

 signals:
  void LanguagesEdited();
  void ExportClicked();
  void ImportClicked();

 private:
  void AddFields(QFormLayout& form);
  void MakeLinks();

  TBinder<TzelTextFormatting> FFormatting;
  std::optional<TFormField> FLanguages;
  TFormField* FColor = nullptr;
  QLabel* FLinks;
};

}  // namespace orv::keywords

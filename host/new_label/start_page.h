// The first page of the wizard, on which the user chooses how to create the new label.
#pragma once

#include <QWidget>

#include "host/new_label/label_wizard.h"

class QButtonGroup;
class QCheckBox;

namespace orv {

class TzelButtonEdit;

class TStartPage : public QWidget {
  Q_OBJECT

 public:
  TStartPage(const QString& importFilters, bool isShownByDefault);

  TLabelWizardResult Choice() const;
  // Opens the file dialog once the wizard has appeared.
  void ChooseDuplicate();

 signals:
  void ChoiceChanged();
  void ShownByDefaultChanged(bool value);

 private:
  void AddWay(TWizardStatus way, const char* caption);

  QButtonGroup* FWays;
  TzelButtonEdit* FFileName;
  QCheckBox* FClearContent;
};

}  // namespace orv

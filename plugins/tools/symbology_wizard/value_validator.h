// Checks the value of an item while the user types it. A value that is still too short is accepted.
#pragma once

#include <QValidator>

#include "model/objects/barcodes/construction/construction.h"

namespace orv::bcwizard {

class TValueValidator : public QValidator {
 public:
  TValueValidator(TzelBarcodeWizardMode mode, QObject* parent) : QValidator(parent), FMode(mode) {}

  void SetRules(const TConstructionItemValues& item) { FRules = item; }
  // The text cut to the greatest length; empty when it has a character that is refused.
  QString Fitted(const QString& text) const;

  State validate(QString& text, int& cursor) const override;

 private:
  bool Takes(QChar character) const;

  const TzelBarcodeWizardMode FMode;
  TConstructionItemValues FRules;
};

}  // namespace orv::bcwizard

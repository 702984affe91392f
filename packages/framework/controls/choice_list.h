// Lists of fixed texts, such as the members of an enumeration: an item's index is its value.
#pragma once

#include <QComboBox>
#include <span>

#include "zelcorepluginframework_export.h"

namespace orv {

// Replaces the items by the texts of these keys, which follow the language.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetChoices(QComboBox& box, std::span<const char* const> keys);

// A drop-down list in which the user can check any number of items. It shows the checked ones,
// separated by commas.
class ZELCOREPLUGINFRAMEWORK_EXPORT TzelCheckListEdit : public QComboBox {
  Q_OBJECT

 public:
  // `keys` are the translation keys of the items, 64 at most.
  explicit TzelCheckListEdit(std::span<const char* const> keys, QWidget* parent = nullptr);

  // Returns the checked items. Bit i represents item i.
  uint64_t Checked() const;
  void SetChecked(uint64_t bits);

 signals:
  // The user has ticked or unticked an item.
  void Edited();

 protected:
  void paintEvent(QPaintEvent* event) override;
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void Toggle(int index);
};

}  // namespace orv

// A text field with a button "...", which opens a dialog for selecting the text.
#pragma once

#include <QWidget>
#include <functional>
#include <optional>

#include "zelcorepluginframework_export.h"

class QLineEdit;

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelButtonEdit : public QWidget {
  Q_OBJECT

 public:
  // Opens the dialog, which starts with `text`, and returns the new text, or std::nullopt when the
  // user cancels.
  using TBrowse = std::function<std::optional<QString>(QWidget& window, const QString& text)>;

  explicit TzelButtonEdit(TBrowse browse, QWidget* parent = nullptr);

  QLineEdit& Edit() const { return *FEdit; }

 signals:
  // The user has changed the text by typing or through the button.
  void Edited();

 private:
  QLineEdit* FEdit;
};

}  // namespace orv

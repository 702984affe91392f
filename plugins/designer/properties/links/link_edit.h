// A line of text whose value is either typed or comes from a source, with the buttons that make and
// remove the link.
#pragma once

#include <QWidget>
#include <functional>

class QLabel;
class QLineEdit;
class QToolButton;

namespace orv {

class TzelDatalink;

class TLinkEdit : public QWidget {
 public:
  // Takes the edit over. The texts are keys.
  TLinkEdit(QLineEdit* edit, const char* placeholder, const char* buttonHint);

  QLineEdit& Edit() const { return *FEdit; }

  // With a source, its text and name; else `ownText`.
  void SetDisplayDatalinkValue(const TzelDatalink& link, const QString& ownText);

  // Both count from the next display on.
  bool CanType = true;
  bool CanLink = true;
  std::function<void()> OnLink;
  std::function<void()> OnRemoveLink;

 private:
  QLineEdit* FEdit;
  QToolButton* FLink;
  QToolButton* FRemove;
  QLabel* FSource;
};

bool HasSource(const TzelDatalink& link);

}  // namespace orv

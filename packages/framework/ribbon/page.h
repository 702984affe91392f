// A page of the ribbon with its groups beside each other. If there is not enough space, they are
// folded, beginning with the last one.
#pragma once

#include <QPointer>
#include <QWidget>

#include "packages/framework/ribbon/tool_bar.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelPage : public QWidget {
  Q_OBJECT

 public:
  // `caption` is the translation key of the tab's text.
  explicit TzelPage(const char* caption, QWidget* parent = nullptr);

  const char* Caption() const { return FCaption; }
  TzelToolBar& AddToolBar(const char* title);

  QSize sizeHint() const override;
  QSize minimumSizeHint() const override { return {0, sizeHint().height()}; }

  // The visual plug-in to which the page belongs, or null for the host's own pages.
  QPointer<QObject> Plugin;

 protected:
  bool event(QEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  std::vector<TzelToolBar*> ShownToolBars() const;
  void Arrange();

  const char* FCaption;
};

}  // namespace orv

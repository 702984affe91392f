#include "packages/aux/core/prompts/prompt_list_view.h"

#include <QVBoxLayout>

#include "packages/aux/core/prompts/prompt_input.h"

namespace orv {

TPromptListView::TPromptListView(QWidget* parent) : QScrollArea(parent) {
  auto* const content = new QWidget;
  FColumn = new QVBoxLayout(content);
  FColumn->setSpacing(10);
  FColumn->addStretch();
  setWidget(content);
  setWidgetResizable(true);
  setBackgroundRole(QPalette::Base);
  setFocusPolicy(Qt::NoFocus);
}

void TPromptListView::InsertItem(int index, QWidget& item) {
  FColumn->insertWidget(index, &item);
  item.show();
  if (index < FColumn->count() - 2) RenewTabOrder();
}

void TPromptListView::RemoveItem(QWidget& item) {
  FColumn->removeWidget(&item);
  item.hide();
  item.deleteLater();
}

// Qt's own order is that of arrival.
void TPromptListView::RenewTabOrder() {
  QWidget* previous = nullptr;
  for (int i = 0; i < FColumn->count() - 1; ++i) {
    for (const TPromptInput* input : FColumn->itemAt(i)->widget()->findChildren<TPromptInput*>()) {
      if (previous) setTabOrder(previous, &input->Control());
      previous = &input->Control();
    }
  }
}

}  // namespace orv

#include "packages/aux/core/prompts/prompt_list_view.h"

#include <QLabel>
#include <QVBoxLayout>

#include "packages/aux/core/prompts/prompt_input.h"
#include "packages/framework/translation/texts.h"

namespace orv {

TPromptListView::TPromptListView(QWidget* parent) : QScrollArea(parent), FEmptyText(new QLabel) {
  FEmptyText->setWordWrap(true);
  FEmptyText->setForegroundRole(QPalette::PlaceholderText);
  auto* const content = new QWidget;
  FColumn = new QVBoxLayout(content);
  FColumn->setSpacing(10);
  FColumn->addWidget(FEmptyText);
  FColumn->addStretch();
  setWidget(content);
  setWidgetResizable(true);
  setBackgroundRole(QPalette::Base);
  setFocusPolicy(Qt::NoFocus);
}

void TPromptListView::SetEmptyText(const char* text) {
  SetText(*FEmptyText, text);
}

int TPromptListView::ItemCount() const {
  return FColumn->indexOf(FEmptyText);
}

void TPromptListView::InsertItem(int index, QWidget& item) {
  FColumn->insertWidget(index, &item);
  item.show();
  FEmptyText->hide();
  if (index < ItemCount() - 1) RenewTabOrder();
}

void TPromptListView::RemoveItem(QWidget& item) {
  FColumn->removeWidget(&item);
  item.hide();
  item.deleteLater();
  FEmptyText->setVisible(ItemCount() == 0);
}

// Sets the tab order to the order of the items in the list. Qt's own tab order is the one in which
// they were added.
void TPromptListView::RenewTabOrder() {
  QWidget* previous = nullptr;
  for (int i = 0; i < ItemCount(); ++i) {
    for (const TPromptInput* input : FColumn->itemAt(i)->widget()->findChildren<TPromptInput*>()) {
      if (previous) setTabOrder(previous, &input->Control());
      previous = &input->Control();
    }
  }
}

}  // namespace orv

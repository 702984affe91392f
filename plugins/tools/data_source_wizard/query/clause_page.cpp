#include "plugins/tools/data_source_wizard/query/clause_page.h"

#include <QAction>
#include <QComboBox>
#include <QLineEdit>

#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;

namespace {

// Adds controls to a row. The controls store their values directly in an entry of the query.
class TLine {
 public:
  TLine(QHBoxLayout& row, TClauseContext& context) : FRow(row), FContext(context) {}

  void AddField(TQueryField& value) {
    QStringList names;
    for (const TQueryField& field : FContext.Fields) names += field.Table + u'.' + field.Name;
    const auto index = std::ranges::find(FContext.Fields, value) - FContext.Fields.begin();
    AddList(names, index, 1, [&value, &context = FContext](int i) { value = context.Fields[i]; });
  }

  template <typename Value>
  QComboBox& AddChoice(const QStringList& texts, Value& value) {
    return AddList(texts, value, 0, [&value](int i) { value = static_cast<Value>(i); });
  }

  // Adds a list with "Constant" and the objects of the label, and a field for typing the constant.
  void AddOperand(TCondition& condition, const QComboBox& operators) {
    auto* const constant = new QLineEdit(condition.IsObject ? QString() : condition.Value);
    QStringList objects = FContext.Objects;
    if (condition.IsObject && !objects.contains(condition.Value)) objects += condition.Value;
    QComboBox& source = AddList(QStringList{Tr("Constant")} + objects,
                                condition.IsObject ? objects.indexOf(condition.Value) + 1 : 0, 0,
                                [&condition, objects, constant](int i) {
                                  condition.IsObject = i > 0;
                                  condition.Value = i > 0 ? objects[i - 1] : constant->text();
                                });
    FRow.addWidget(constant, 1);
    QObject::connect(constant, &QLineEdit::textEdited,
                     [&condition, &context = FContext](const QString& text) {
                       condition.Value = text;
                       context.OnChange();
                     });
    const auto enable = [&condition, &source, constant] {
      source.setEnabled(condition.NeedsValue());
      constant->setEnabled(condition.NeedsValue() && !condition.IsObject);
    };
    enable();
    QObject::connect(&source, &QComboBox::activated, enable);
    QObject::connect(&operators, &QComboBox::activated, enable);
  }

 private:
  QComboBox& AddList(const QStringList& texts, qsizetype index, int stretch,
                     std::function<void(int)> choose) {
    auto* const list = new QComboBox;
    list->addItems(texts);
    list->setCurrentIndex(static_cast<int>(index));
    QObject::connect(list, &QComboBox::activated, [choose, &context = FContext](int i) {
      choose(i);
      context.OnChange();
    });
    FRow.addWidget(list, stretch);
    return *list;
  }

  QHBoxLayout& FRow;
  TClauseContext& FContext;
};

void Fill(TLine line, TJoin& join, bool) {
  line.AddField(join.Left);
  line.AddChoice({std::begin(kJoinKinds), std::end(kJoinKinds)}, join.Kind);
  line.AddField(join.Right);
}

void Fill(TLine line, TCondition& condition, bool isFirst) {
  line.AddChoice({Tr("and"), Tr("or")}, condition.IsAlternative).setDisabled(isFirst);
  line.AddField(condition.Field);
  line.AddOperand(condition, line.AddChoice({std::begin(kOperators), std::end(kOperators)},
                                            condition.Operator));
}

void Fill(TLine line, TSortKey& key, bool) {
  line.AddField(key.Field);
  line.AddChoice({Tr("Ascending"), Tr("Descending")}, key.IsDescending);
}

template <typename Entry>
bool IsPossible(const Entry& entry, const std::vector<TQueryField>& fields) {
  if constexpr (std::is_same_v<Entry, TJoin>)
    return std::ranges::count(fields, entry.Left) && std::ranges::count(fields, entry.Right);
  else
    return std::ranges::count(fields, entry.Field);
}

// Returns a new entry with the first suitable fields, or std::nullopt if there are none.
template <typename Entry>
std::optional<Entry> NewEntry(const std::vector<TQueryField>& fields) {
  if (fields.empty()) return {};
  if constexpr (std::is_same_v<Entry, TJoin>) {
    const auto other = std::ranges::find(fields, fields.back().Table, &TQueryField::Table);
    if (other == fields.begin()) return {};
    return TJoin{.Left = fields.front(), .Right = *other};
  } else {
    return Entry{.Field = fields.front()};
  }
}

}  // namespace

template <typename Entry>
TClausePage<Entry>::TClausePage(TClauseContext& context, std::vector<Entry>& entries,
                                const char* addCaption)
    : FContext(context), FEntries(entries), FAddCaption(addCaption) {
  setWidgetResizable(true);
  setFrameShape(NoFrame);
}

template <typename Entry>
void TClausePage<Entry>::Changed() {
  Rebuild();
  FContext.OnChange();
}

template <typename Entry>
void TClausePage<Entry>::Rebuild() {
  std::erase_if(FEntries, [&](const Entry& entry) { return !IsPossible(entry, FContext.Fields); });
  // The old widget is deleted later, because this function may be called by one of its buttons.
  if (QWidget* const old = takeWidget()) old->deleteLater();
  auto* const content = new QWidget;
  auto* const column = new QVBoxLayout(content);
  for (size_t i = 0; i < FEntries.size(); ++i) {
    auto* const row = new QHBoxLayout;
    column->addLayout(row);
    Fill(TLine(*row, FContext), FEntries[i], i == 0);
    const auto remove = [this, i] {
      FEntries.erase(FEntries.begin() + i);
      Changed();
    };
    row->addWidget(ButtonOf(MakeAction(*content, {.Name = "actRemove",
                                                  .Caption = N_("Delete"),
                                                  .IconName = "list-remove",
                                                  .Execute = remove})));
  }
  const std::optional<Entry> next = NewEntry<Entry>(FContext.Fields);
  const auto append = [this, next] {
    FEntries.push_back(*next);
    Changed();
  };
  QToolButton* const add = ButtonOf(MakeAction(
      *content,
      {.Name = "actAdd", .Caption = FAddCaption, .IconName = "list-add", .Execute = append}));
  add->defaultAction()->setEnabled(next.has_value());
  add->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
  column->addWidget(add, 0, Qt::AlignLeft);
  column->addStretch();
  setWidget(content);
}

template class TClausePage<TJoin>;
template class TClausePage<TCondition>;
template class TClausePage<TSortKey>;

}  // namespace orv::dbwizard

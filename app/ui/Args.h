// What one panel hands another: values of any type, taken back by their type.
//
//   PushPanel(UIPanelType::Review, false, {ReviewPanel::Param::Create(unit, false)});
//   if (const Param* given = args.get<Param>()) param = *given;
#pragma once
#include <any>
#include <string>
#include <vector>

namespace app {

class Arg {
 public:
  Arg() = default;
  Arg(const char* text) : value_(std::string(text)) {}
  template <class T>
  requires(!std::is_base_of_v<Arg, std::decay_t<T>>) Arg(T value) : value_(std::move(value)) {}
  explicit operator bool() const { return value_.has_value(); }
  template <class T> const T* get() const { return std::any_cast<T>(&value_); }  // null: none, or of another type

 private:
  std::any value_;
};

class Args {
 public:
  Args() = default;
  Args(std::initializer_list<Arg> values) : values_(values) {}
  size_t size() const { return values_.size(); }
  template <class T> const T* get(size_t index = 0) const { return index < size() ? values_[index].get<T>() : nullptr; }

 private:
  std::vector<Arg> values_;
};

}  // namespace app

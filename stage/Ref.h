#pragma once

#include <cstddef>
#include <utility>

namespace stage {

// A Ref keeps its object alive; a plain pointer only looks. Whoever holds a clip across frames holds a Ref,
// so that a clip that has left the tree stays safe to ask. One thread, so the count is a plain number.
class Counted {
  public:
    Counted() = default;
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;
    virtual ~Counted() = default;

    void retain() const { ++count_; }
    void release() const {
        if (--count_ == 0) delete this;
    }

  private:
    mutable int count_ = 0;
};

template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) object_->retain();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    operator T*() const { return object_; }

  private:
    T* object_ = nullptr;
};

}  // namespace stage

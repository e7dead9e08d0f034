/*
 * Both components write their object's local rotation as frames pass: one adds a turn about an
 * axis of the object, the other copies the main camera's.
 */
#include "game/app/scene/SmallComponents.h"

#include "engine/scene/Camera.h"

#define GLM_ENABLE_EXPERIMENTAL
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/euler_angles.hpp>

namespace Morvell {

void Rotate::OnFrame(float delta) {
    if (_isPaused) return;
    Vec3 angles = glm::radians(Object().LocalRotation()), axis(0);
    axis[static_cast<int>(Axis)] = 1;
    // Multiplying from the right turns about the object's own axis, even when it is already
    // tilted; adding to a single angle would not. At speed 100 a frame of 0.02 seconds turns it by
    // 2 degrees.
    const glm::mat4 turned =
        glm::rotate(glm::eulerAngleYXZ(angles.y, angles.x, angles.z), glm::radians(Speed * delta), axis);
    glm::extractEulerAngleYXZ(turned, angles.y, angles.x, angles.z);
    Object().SetLocalRotation(glm::degrees(angles));
}

void Rotate::Make(SceneObject& object, const TemplateValues& values) {
    const std::string axis = values.Text("axis", "Z");
    if (axis != "X" && axis != "Y" && axis != "Z") throw Error("there is no axis " + axis);
    const Ref<Rotate> rotate = object.Add<Rotate>();
    // The letters follow one another like the enum: 'Y' - 'X' is 1, RotateAxis::Y. The check above
    // keeps the index within the three axes.
    rotate->Axis = static_cast<RotateAxis>(axis[0] - 'X');
    rotate->Speed = values.Number("speed", rotate->Speed);
}

void Billboard::OnFrame(float) {
    if (const Ref<Camera> camera = Camera::Main()) Object().SetLocalRotation(camera->Object().LocalRotation());
}

} // namespace Morvell

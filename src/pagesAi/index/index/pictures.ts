export const aiAvatar = '/pagesAi/static/ai/ai-avatar.png'
export const aiRobot = '/pagesAi/static/ai/ai-robot.png'
